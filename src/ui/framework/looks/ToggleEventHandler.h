#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

// Tells scene files separately that a toggle went on and that it went off.
class ToggleEventHandler : public Component {
public:
    static void Describe(Description<ToggleEventHandler>& description);

    void OnValueChanged(bool state);

    Event<> onToggleOn;
    Event<> onToggleOff;
};
