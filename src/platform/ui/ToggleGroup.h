#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Toggle;

// Lets only one of its toggles be on.
class ToggleGroup : public Component {
public:
    static void Describe(Description<ToggleGroup>& description);

    // Whether the one that is on can be switched off, so that none is.
    bool AllowsNone() const { return allowsNone; }
    void SetAllowsNone(bool value) { allowsNone = value; }

    // The one that is on, or none.
    Toggle* Active() const;
    // Also where the player may not.
    void SwitchAllOff() { SwitchOthersOff(nullptr); }

private:
    friend class Toggle;

    void Join(Toggle& toggle);
    void SwitchOthersOff(const Toggle* chosen, bool silently = false);

    std::vector<Ref<Toggle>> toggles;
    bool allowsNone = false;
};
