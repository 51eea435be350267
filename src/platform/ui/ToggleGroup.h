#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Toggle;

// Lets only one of its toggles be on.
class ToggleGroup : public Component {
public:
    static void Describe(Description<ToggleGroup>& description);

    // Whether the one that is on can be switched off by the player.
    bool AllowsNone() const { return allowsNone; }
    void SetAllowsNone(bool value);

    Toggle* Active() const;
    void SwitchAllOff();

private:
    friend class Toggle;

    std::vector<Ref<Toggle>> toggles;
    bool allowsNone = false;
};
