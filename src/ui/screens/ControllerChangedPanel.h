#pragma once

#include "core/GameManager.h"
#include "platform/tween/AnimationSettings.h"

class Text;

// A slip that names the kind of device that the player has just taken up. It lies in a corner, where nothing
// is read.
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
