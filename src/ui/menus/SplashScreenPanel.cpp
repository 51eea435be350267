#include "ui/menus/SplashScreenPanel.h"

#include "core/audio/AudioManager.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<SplashScreenPanel> registration;
static const PanelClass<SplashScreenPanel> slot;

void SplashScreenPanel::Describe(Description<SplashScreenPanel>& description) {
    using Self = SplashScreenPanel;
    description
        .Fields<&Self::background, &Self::orriskLogo, &Self::contentWarning, &Self::loading,
                &Self::loadingText, &Self::loadingTextAnimationSettings, &Self::backgroundAnimTime,
                &Self::orriskLogoAnimTime, &Self::contentWarningAnimTime, &Self::loadingTextAnimTime>()
        .Events<&Self::onSplashScreenFinished>();
}

void SplashScreenPanel::RegisterToOnSplashScreenFinished(Ref<Referable> owner,
                                                         std::function<void()> callback) {
    onSplashScreenFinished.Add(std::move(owner), std::move(callback));
}

void SplashScreenPanel::SetBlocksInput(bool isBlocking) {
    for (const Ref<CanvasGroup>& group : {background, orriskLogo, contentWarning, loading})
        group->SetBlocksRaycasts(isBlocking);
}

void SplashScreenPanel::OnCreated() {
    for (const Ref<CanvasGroup>& group : {background, orriskLogo, contentWarning})
        group->SetOpacity(0.0f);
    SetBlocksInput(false);
    loadingText->SetOpacity(0.25f);
}

void SplashScreenPanel::OnFirstFrame() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const bool isSkipped = saves->goToStorySelectionOnLoad || saves->skipSplashScreen;
    loadingText->Object().SetActive(!isSkipped);
    if (isSkipped || isShowing)
        return;
    background->SetOpacity(1.0f);
    loading->SetOpacity(1.0f);
    Tween::Fade(Ref<Graphic>(loadingText), 1.0f, loadingTextAnimationSettings)
        .LoopForever(LoopKind::BackAndForth);
}

void SplashScreenPanel::Setup() {
    isShowing = true;
    background->SetOpacity(1.0f);
    SetBlocksInput(true);
    ShowInTurn(orriskLogo, orriskLogoAnimTime, backgroundAnimTime);
    ShowInTurn(contentWarning, contentWarningAnimTime, backgroundAnimTime + orriskLogoAnimTime);
    Tween::Fade(loading, 0.0f, {loadingTextAnimTime}).Then([text = loadingText] {
        text->Object().SetActive(false);
    });
    PlaySplashScreenAudio();
    Tween::Fade(background, 0.0f,
                {backgroundAnimTime, backgroundAnimTime + orriskLogoAnimTime + contentWarningAnimTime})
        .Then(this, &SplashScreenPanel::Finish);
}

// In and out again in that time.
void SplashScreenPanel::ShowInTurn(const Ref<CanvasGroup>& group, float seconds, float delay) {
    group->SetOpacity(0.0f);
    Tween::Fade(group, 1.0f, {seconds / 2.0f, delay}).Then([group, seconds] {
        Tween::Fade(group, 0.0f, {seconds / 2.0f});
    });
}

Sequence SplashScreenPanel::PlaySplashScreenAudio() {
    co_await Seconds(backgroundAnimTime);
    Managers::Instance()->AudioManager()->PlayUISFX(AudioManager::UISFXTrackName::SplashScreen);
}

void SplashScreenPanel::Finish() {
    SetBlocksInput(false);
    orriskLogo->Object().Destroy(); // its picture is large, and nobody sees it again
    isShowing = false;
    onSplashScreenFinished.Raise();
}
