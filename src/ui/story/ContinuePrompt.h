#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/Tween.h"

class CanvasGroup;
class RectTransform;

// The button below a line that goes on to the next one. Its words breathe until it is pressed.
class ContinuePrompt : public Component {
public:
    static void Describe(Description<ContinuePrompt>& description);

    void Show();
    void Hide();
    void Click();
    // Down and up again.
    float GetClickSeconds() const { return 2.0f * continueTextScale.duration; }

private:
    Ref<RectTransform> continueText;
    Ref<CanvasGroup> continueTextGroup;
    AnimationSettings continueTextFade;
    AnimationSettings continueTextScale;
    Tween breathing;
};
