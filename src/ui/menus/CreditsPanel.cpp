#include "ui/menus/CreditsPanel.h"

#include "core/audio/AudioManager.h"
#include "core/settings/SceneSettings.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "platform/assets/Assets.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/Credits.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/TemplateCreditsSection.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

static const ComponentClass<CreditsPanel> registration;
static const PanelClass<CreditsPanel> slot;

void CreditsPanel::Describe(Description<CreditsPanel>& description) {
    using Self = CreditsPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::credits, &Self::templateSection, &Self::container, &Self::picture, &Self::wayOutText,
                &Self::creditsRollTime>();
}

void CreditsPanel::Show() {
    Show(ArticyDataManager::CurrentStoryPackData()->nameInDatabase);
}

void CreditsPanel::Show(const std::string& storyPackName) {
    if (storyPackName.empty())
        return;
    if (!GameManager::Instance()->IsInMainMenu())
        FinishStory();
    Fill(storyPackName);
    wayOutText->SetText(GameManager::Instance()->IsInMainMenu() ? "Main Menu" : "Stories");
    PopupPanel::Show();
    roll.Stop();
    roll = Roll();
    if (GameManager::Instance()->IsInMainMenu())
        return;
    const Ref<::AudioManager> audio = Managers::Instance()->AudioManager();
    audio->StopMapAmbience();
    audio->StopMapMusic();
    audio->PlayMusic(Managers::Instance()->SceneSettings()->MainThemeAudioClip(), true);
}

void CreditsPanel::Fill(const std::string& storyPackName) {
    if (const auto story = ArticyDataManager::Find<StoryPackData>(storyPackName))
        StoryPicture::Show(picture, StoryPicture::PathOf(story->storyPackProperties.unlockedStoryPackImage));
    SContentCreator::RemoveAllInstances(container->Object(), sections);
    for (const Credits::Section& section : Assets::Load<Credits>(credits)->sections) {
        if (!section.storyPack.empty() && section.storyPack != storyPackName)
            continue;
        TemplateCreditsSection& row =
            SContentCreator::GetInstance(*templateSection, container->Object(), sections);
        row.Setup(section);
    }
}

// From below the screen to above it.
Sequence CreditsPanel::Roll() {
    rolling.Stop();
    canvasGroup->SetOpacity(0.0f);
    container->SetAnchoredPosition({container->AnchoredPosition().x, 0.0f});
    PanelMotion::Fade(canvasGroup, true, animationSettings);
    co_await Seconds(animationSettings.duration);
    const float way = container->Height() + container->ParentRect()->Height();
    rolling = Tween::SlideY(container, way, {creditsRollTime, 0.0f, Ease::Linear});
}

void CreditsPanel::OnCloseButtonClick() {
    if (!canvasGroup->IsInteractable())
        return;
    if (GameManager::Instance()->IsInMainMenu()) {
        Hide();
        Panels::Instance()->MainMenuPanel()->OnBackToMainMenu();
        return;
    }
    canvasGroup->SetInteractable(false);
    LeaveStory();
}

void CreditsPanel::FinishStory() {
    ArticyDataManager::CurrentStoryPackData()->SetIsFinished(true);
    PersistenceManager::Instance()->FinalSave();
}

Sequence CreditsPanel::LeaveStory() {
    co_await Until([] { return !PersistenceManager::Instance()->IsSaving(); });
    PersistenceManager::Instance()->goToStorySelectionOnLoad = true;
    GameManager::Instance()->LoadScene(GameManager::mainMenuSceneName);
}
