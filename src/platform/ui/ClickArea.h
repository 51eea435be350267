#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/ui/PointerHandlers.h"

template <typename T>
class Description;

// Paper that can be clicked: it looks like no button, and keys never come to it.
class ClickArea : public Component, public ClickHandler {
public:
    static void Describe(Description<ClickArea>& description);

    Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override;
};
