#pragma once

#include "platform/scene/Component.h"

// Shows the pages of the war's tutorial when the story asks for them.
class WarTutorialManager : public Component {
public:
    static void Describe(Description<WarTutorialManager>& description);

    // A script function.
    void TutorialUIStep(float tutorialStepNo);

protected:
    void OnCreated() override;
};
