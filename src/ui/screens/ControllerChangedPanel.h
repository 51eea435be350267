#pragma once

#include "core/startup/GameManager.h"
#include "platform/tween/AnimationSettings.h"

class Text;

// A line that names the kind of device that the player has just taken up.
class ControllerChangedPanel : public Component {
public:
    static void Describe(Description<ControllerChangedPanel>& description);

protected:
    void OnFirstFrame() override;

private:
    void OnInputTypeChanged(GameManager::InputType inputType);
    void FadeAway();

    Ref<Text> controllerChangedText;
    AnimationSettings animationSettings;
};
