#include "ui/menus/MainMenuPanel.h"

#include "core/audio/AudioManager.h"
#include "core/settings/BuildConfiguration.h"
#include "narrative/records/flow/StoryPackData.h"
#include "online/services/StoreManager.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/MenuPages.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/CreditsPage.h"
#include "ui/menus/CreditsPanel.h"
#include "ui/menus/MenuAnimation.h"
#include "ui/menus/NewGameConfirmationPanel.h"
#include "ui/menus/SocialsButtonPanel.h"
#include "ui/menus/StorySelectionPanel.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/menus/saves/SaveWords.h"
#include "util/Managers.h"

static const ComponentClass<MainMenuPanel> registration;
static const PanelClass<MainMenuPanel> slot;

namespace {

using Camera = MainMenuCameraManager::MainMenuCameraType;
using Scene = MainMenuPanel::BuildIndexScene;

Camera CameraOf(const std::string& page) {
    return page == "Load"      ? Camera::Load
           : page == "Options" ? Camera::Options
           : page == "Credits" ? Camera::Credits
                               : Camera::Default;
}

std::string ContinueSubtitle(const SaveData& save) {
    const std::string place = SaveWords::Place(save);
    if (place.empty())
        return "";
    return (SaveWords::StoryOf(save) ? "Current Story: " : "In ") + place +
           "\nDate: " + SaveWords::Date(save);
}

// Its corner is needed.
void HideProfileCard() {
    if (const Ref<ProfileHUDPanel> card = Panels::Instance()->ProfileHUDPanel())
        card->Hide();
}

std::string InAFewWords(const SaveData& save) {
    const bool isInStory = save.sceneBuildIndex != static_cast<int>(Scene::StorySelection);
    return SaveWords::Shown(save.campaignName) + " • " +
           (isInStory && save.turnNo > 0 ? "Turn " + std::to_string(save.turnNo) : "Story Selection");
}

} // namespace

void MainMenuPanel::Describe(Description<MainMenuPanel>& description) {
    using Self = MainMenuPanel;
    description
        .Fields<&Self::pages, &Self::continueButton, &Self::continueText, &Self::campaignNameText,
                &Self::continueSubtitle, &Self::versionMismatchIcon, &Self::versionMismatchTooltip,
                &Self::exitButton, &Self::versionText, &Self::backgroundTexture,
                &Self::mainMenuIntroTrackName, &Self::mainMenuLoopTrackName>()
        .Operations<&Self::OnContinueClick, &Self::OnNewGameClick, &Self::OnPageClick, &Self::OnCreditsClick,
                    &Self::OnHeaderBackClick, &Self::OnExitClick>();
}

void MainMenuPanel::OnCreated() {
    versionText->SetText(BuildConfiguration::DisplayVersion());
    exitButton->Object().SetActive(BuildConfiguration::FeatureFlags().MenuExitButton);
    Focus()->Setup({}, {}, {}, [this] { OnCancel(); });
    buttons.Hear(buttons.UI().EscapeMenu(), this, &MainMenuPanel::OnCancel);
    PersistenceManager::OnSaveFileAdded().Add(this, &MainMenuPanel::OnSavesChanged);
    PersistenceManager::OnSaveFileDeleted().Add(this, &MainMenuPanel::OnSavesChanged);
}

void MainMenuPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &MainMenuPanel::OnInputTypeChanged);
    OnInputTypeChanged(GameManager::GetCurrentInputType());
}

void MainMenuPanel::Setup() {
    if (PersistenceManager::Instance()->goToStorySelectionOnLoad)
        GoToStorySelection();
    else
        OnHeaderBackClick();
    Managers::Instance()->AudioManager()->PlayLoopedMusic(mainMenuIntroTrackName, mainMenuLoopTrackName);
    if (const Ref<::SocialsButtonPanel> socials = Panels::Instance()->SocialsButtonPanel())
        socials->Setup();
    Managers::Instance()->StoreManager()->SetRichPresence("In the Main Menu");
}

// --- showing

MenuAnimation& MainMenuPanel::Animation() const {
    return *Ref<MenuAnimation>(Object().Get<MenuAnimation>());
}

bool MainMenuPanel::IsShowing() const {
    return Animation().IsShowing();
}

bool MainMenuPanel::IsOnTitlePage() const {
    return IsShowing() && pages->IsOnMainPage();
}

void MainMenuPanel::Show() {
    SetupContinueButton();
    const Ref<Button> wayToPage = pages->GoToMainPage();
    Animation().Show();
    Tween::Fade(backgroundTexture, 1.0f, {});
    if (wayToPage)
        Focus()->TakeFocusAt(wayToPage);
    else
        Focus()->ReturnFocus();
    if (const Ref<::ProfileHUDPanel> card = Panels::Instance()->ProfileHUDPanel())
        card->Show();
}

void MainMenuPanel::Hide() {
    HideProfileCard();
    pages->Close();
    Animation().Hide();
    Tween::Fade(backgroundTexture, 0.0f, {});
}

void MainMenuPanel::OnBackToMainMenu() {
    Panels::Instance()->StorySelectionPanel()->Hide();
    OnHeaderBackClick();
}

// --- the main page

void MainMenuPanel::OnSavesChanged(const Ref<SaveFile>&) {
    SetupContinueButton();
}

void MainMenuPanel::SetupContinueButton() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const bool hasCampaign =
        saves->HasActiveSaveFile() && !saves->ActiveSaveFile()->saveData.campaignName.empty();
    continueButton->Object().SetActive(hasCampaign);
    if (!hasCampaign)
        return;
    const SaveData& save = saves->ActiveSaveFile()->saveData;
    continueText->SetText(InAFewWords(save));
    campaignNameText->SetText("Campaign: " + SaveWords::Shown(save.campaignName));
    continueSubtitle->SetText(ContinueSubtitle(save));
    versionMismatchIcon->SetActive(save.isVersionMismatched);
    versionMismatchTooltip->SetActive(save.isVersionMismatched);
}

void MainMenuPanel::OnContinueClick() {
    const Ref<SaveFile> save = PersistenceManager::Instance()->ActiveSaveFile();
    if (save->saveData.IsOfNewerVersion())
        CampaignLoader::LoadAfterWarning(save);
    else
        CampaignLoader::Load(save);
}

void MainMenuPanel::GoToStorySelection() {
    Hide();
    Focus()->ForgetSelected(); // "Continue" leads there
    Panels::Instance()->StorySelectionPanel()->Setup();
    PersistenceManager::Instance()->goToStorySelectionOnLoad = false;
}

void MainMenuPanel::OnNewGameClick() {
    Managers::Instance()->MainMenuCameraManager()->ChangeMainMenuCamera(Camera::NewGame);
    Hide();
    Panels::Instance()->NewGameConfirmationPanel()->Show();
}

void MainMenuPanel::OnCreditsClick() {
    const std::vector<Ref<StoryPackData>> stories = CreditsPage::FindStories();
    if (stories.size() == 1)
        RollCredits(stories.front()->nameInDatabase);
    else
        OnPageClick("Credits");
}

void MainMenuPanel::RollCredits(const std::string& storyPackName) {
    if (!pages->IsOnMainPage())
        OnHeaderBackClick(); // they lead back to the main page
    Managers::Instance()->MainMenuCameraManager()->ChangeMainMenuCamera(Camera::Credits);
    Hide();
    Panels::Instance()->CreditsPanel()->Show(storyPackName);
}

void MainMenuPanel::OnExitClick() {
    PlayerPrompt::Ask("Are you sure you want to Exit to Desktop?", &FrameLoop::Quit);
}

// --- the other pages

void MainMenuPanel::OnPageClick(const std::string& title) {
    Managers::Instance()->MainMenuCameraManager()->ChangeMainMenuCamera(CameraOf(title));
    HideProfileCard();
    pages->Open(title);
    Tween::Fade(backgroundTexture, 0.0f, {});
    Focus()->OnPanelFocus(true);
}

void MainMenuPanel::OnHeaderBackClick() {
    Managers::Instance()->MainMenuCameraManager()->ChangeMainMenuCamera(Camera::Default);
    Show();
}

void MainMenuPanel::OnCancel() {
    if (IsShowing() && !pages->IsOnMainPage())
        OnHeaderBackClick();
}

void MainMenuPanel::SetupSaveLoadPages() {
    pages->Rebuild();
}

bool MainMenuPanel::CycleContent(int by) {
    return pages->CycleContent(by);
}

void MainMenuPanel::OnInputTypeChanged(GameManager::InputType type) {
    pages->OfferPage("Controls", type == GameManager::InputType::Gamepad);
}
