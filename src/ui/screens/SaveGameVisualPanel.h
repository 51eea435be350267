#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/Tween.h"

class CanvasGroup;
class RectTransform;
class Text;

// Tells that the game is being saved, and goes by itself. Meanwhile nobody can pick a token or move the map.
class SaveGameVisualPanel : public Component {
public:
    static void Describe(Description<SaveGameVisualPanel>& description);

    void Show();
    void Hide();
    // A save holds the frame up: callers let the notice come first.
    float GetShowDuration() const { return showSettings.duration; }
    bool IsShowing() const { return isShowing; }

protected:
    void OnFirstFrame() override;

private:
    Sequence HideSoon();

    Ref<RectTransform> containerRect;
    Ref<CanvasGroup> canvasGroup;
    Ref<Text> saveText;
    Ref<RectTransform> spinnerRect;
    float hideInSeconds = 2.0f;
    AnimationSettings showSettings;
    AnimationSettings hideSettings;
    AnimationSettings savingTextSettings;
    AnimationSettings savingSpinnerSettings;
    Tween saveTextTween;
    Tween spinnerTween;
    bool isShowing = false;
};
