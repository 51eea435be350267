#pragma once

#include "ui/menus/options/OptionsManager.h"

// Lets the typewriter beside it follow the player's choice: texts appear letter by letter, or at once.
class TypewriterStateChangeHandler : public Component {
public:
    static void Describe(Description<TypewriterStateChangeHandler>& description);

    void Setup();

protected:
    void OnSwitchedOn() override { Setup(); }
    void OnSwitchedOff() override;

private:
    void OnTypewriterStateChange(OptionsManager::TypewriterState state);
};
