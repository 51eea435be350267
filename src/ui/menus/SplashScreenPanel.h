#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

#include <functional>

class CanvasGroup;
class Text;

// What the player sees first: who made this, and what it is about. It covers the scene while that starts.
class SplashScreenPanel : public Component {
public:
    static void Describe(Description<SplashScreenPanel>& description);

    void Setup();
    void RegisterToOnSplashScreenFinished(Ref<Referable> owner, std::function<void()> callback);
    bool IsShowing() const { return isShowing; }

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void ShowInTurn(const Ref<CanvasGroup>& group, float seconds, float delay);
    Sequence PlaySplashScreenAudio();
    void Finish();
    void SetBlocksInput(bool isBlocking);

    Ref<CanvasGroup> background;
    Ref<CanvasGroup> orriskLogo;
    Ref<CanvasGroup> contentWarning;
    Ref<CanvasGroup> loading;
    Ref<Text> loadingText;
    AnimationSettings loadingTextAnimationSettings;
    float backgroundAnimTime = 1.0f; // seconds, as all of these
    float orriskLogoAnimTime = 4.0f;
    float contentWarningAnimTime = 3.0f;
    float loadingTextAnimTime = 6.0f;
    Event<> onSplashScreenFinished;
    bool isShowing = false;
};
