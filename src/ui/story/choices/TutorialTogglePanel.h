#pragma once

#include "core/GameManager.h"

class Toggle;

// The toggle that opens and closes the tutorial, and follows it when others do.
class TutorialTogglePanel : public Component {
public:
    static void Describe(Description<TutorialTogglePanel>& description);

    void OnToggleStateChange(bool state);

protected:
    void OnFirstFrame() override;

private:
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<Toggle> toggle;
};
