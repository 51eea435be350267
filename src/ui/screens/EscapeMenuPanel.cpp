#include "ui/screens/EscapeMenuPanel.h"

#include "core/settings/BuildConfiguration.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/MenuPages.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/collections/CollectionsPage.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<EscapeMenuPanel> registration;
static const PanelClass<EscapeMenuPanel> slot;

namespace {

// With a gamepad it shows beside the main page.
void EvaluateProfileCard() {
    if (const Ref<ProfileHUDPanel> card = Panels::Instance()->ProfileHUDPanel())
        card->ShowToggleAndEvaluateHUD();
}

bool IsSaveButtonForced() {
    return BuildConfiguration::DebugSettings().forceEnableSaveButton;
}

bool IsOrriskModeOn() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    return saves->HasActiveSaveFile() && saves->ActiveSaveFile()->saveData.isOrriskModeOn;
}

} // namespace

void EscapeMenuPanel::Describe(Description<EscapeMenuPanel>& description) {
    using Self = EscapeMenuPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::pages, &Self::loadLastCheckpointButton, &Self::exitButton, &Self::campaignNameText,
                &Self::versionText, &Self::inputBlockerPanel>()
        .Operations<&Self::OpenPage, &Self::OnLoadLastCheckpointClick, &Self::OnMainMenuClick,
                    &Self::OnExitClick>();
}

void EscapeMenuPanel::OnCreated() {
    PopupPanel::OnCreated();
    versionText->SetText(BuildConfiguration::DisplayVersion());
    exitButton->Object().SetActive(BuildConfiguration::FeatureFlags().MenuExitButton);
    buttons.Hear(buttons.UI().EscapeMenu(), this, &EscapeMenuPanel::OnEscapeMenu);
}

void EscapeMenuPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &EscapeMenuPanel::OnInputTypeChanged);
}

CenterPanelAnimation& EscapeMenuPanel::Animation() const {
    return *Ref<CenterPanelAnimation>(Object().Get<CenterPanelAnimation>());
}

void EscapeMenuPanel::Move(bool isIn) {
    if (isIn) {
        RefreshButtons();
        inputBlockerPanel->Show();
        Animation().Show();
    } else {
        inputBlockerPanel->Hide();
        Animation().Hide();
    }
}

void EscapeMenuPanel::OnShown() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    campaignNameText->SetText(saves->HasActiveSaveFile()
                                  ? "Campaign: " +
                                        SaveWords::Shown(saves->ActiveSaveFile()->saveData.campaignName)
                                  : "");
    GoToMainPage();
}

void EscapeMenuPanel::OnHidden() {
    pages->Close();
    EvaluateProfileCard();
}

void EscapeMenuPanel::ToggleShow() {
    if (IsShowing())
        Hide();
    else
        Show();
}

void EscapeMenuPanel::HideWithStory() {
    const Ref<Panels> panels = Panels::Instance();
    panels->HideHUD();
    panels->HideAllRightPanels();
    panels->HideOrMinimizeCenteredPanels();
    Hide();
}

// --- the main page

void EscapeMenuPanel::RefreshButtons() {
    const bool isGamepadActive = GameManager::IsCurrentInputGamepad();
    pages->OfferPage("Controls", isGamepadActive);
    pages->OfferPage("Save", IsSaveButtonForced() || !IsOrriskModeOn());
    SetUsable(*pages->ButtonOf("Save"), CanSave());
    SetUsable(*loadLastCheckpointButton, PersistenceManager::Instance()->HasCheckpoint());
}

bool EscapeMenuPanel::CanSave() const {
    if (IsSaveButtonForced())
        return true;
    const Ref<::GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    return !IsOrriskModeOn() && (!flow || flow->IsAtRest()) && !Panels::Instance()->IsAnySaveBlockerShowing();
}

// The story may begin something meanwhile, or come to rest.
void EscapeMenuPanel::OnFrame() {
    const Ref<Button> saveButton = pages->ButtonOf("Save");
    const bool canSave = saveButton->IsInteractable();
    if (!IsShowing() || CanSave() == canSave)
        return;
    SetUsable(*saveButton, !canSave);
    if (canSave && pages->IsOpen("Save"))
        GoToMainPage();
}

// A phase of the war is saved when it is over, and so is a part of the story. An epilogue keeps no place.
static std::string LossOnLeaving() {
    const Ref<PrologueEpiloguePanel> pages = Panels::Instance()->PrologueEpiloguePanel();
    if (pages && pages->State() == PrologueEpiloguePanel::PrologueEpilogueState::Epilogue &&
        !ArticyDataManager::CurrentStoryPackData()->IsFinished())
        return "<br>The epilogue will begin anew.";
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    if (flow && flow->IsStoryFragmentActive() && flow->RunningParts().back()->isKept)
        return "";
    if (GameManager::IsInWarOperation())
        return "<br>This phase will begin anew.";
    return flow && flow->IsStoryFragmentActive() && !flow->IsAnswerOnItsWay()
               ? "<br>What you are in the middle of will begin anew."
               : "";
}

void EscapeMenuPanel::AskToLeave(const std::string& question, const std::function<void()>& leave) {
    PlayerPrompt::Ask(question + LossOnLeaving(), [this, leave] {
        Hide();
        leave();
    });
}

// What is on its way to the cloud gets there from the main menu as well.
Sequence EscapeMenuPanel::GoToMainMenu() {
    co_await Until([] { return !Managers::Instance()->GameFlowManager()->IsAnswerOnItsWay(); });
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    saves->ClearCheckpoint();
    saves->skipSplashScreen = true;
    GameManager::Instance()->LoadScene(GameManager::mainMenuSceneName);
}

void EscapeMenuPanel::OnMainMenuClick() {
    AskToLeave("Are you sure you want to go back to Main Menu?", [this] { GoToMainMenu(); });
}

void EscapeMenuPanel::OnExitClick() {
    AskToLeave("Are you sure you want to Exit to Desktop?", &FrameLoop::Quit);
}

void EscapeMenuPanel::OnLoadLastCheckpointClick() {
    PlayerPrompt::Ask("Are you sure you want to load the last checkpoint?", &LoadLastCheckpoint);
}

// The menu goes with its scene, so the restoring belongs to the load.
void EscapeMenuPanel::LoadLastCheckpoint() {
    Panels::Instance()->EscapeMenuPanel()->HideWithStory();

    const int scene = PersistenceManager::Instance()->ActiveSaveFile()->saveData.sceneBuildIndex;
    const auto restore = [scene] {
        const Ref<PersistenceManager> saves = PersistenceManager::Instance();
        if (scene == 0)
            saves->goToStorySelectionOnLoad = true;
        saves->LoadLastCheckpoint();
    };
    const auto& scenes = BuildConfiguration::Instance()->sceneConfigurations;
    const bool isKnown = scene >= 0 && scene < static_cast<int>(scenes.size());
    GameManager::Instance()->LoadScene(scene, restore);
    if (!isKnown)
        restore();
}

// --- pages

void EscapeMenuPanel::SetupSaveLoadPages() {
    pages->Rebuild();
}

void EscapeMenuPanel::OpenPage(const std::string& title) {
    if (!pages->Has(title))
        return;
    const bool isFromElsewhere = !IsShowing();
    Show();
    wasOpenedOnPage |= isFromElsewhere;
    pages->Open(title);
    Focus()->OnPanelFocus(true);
    EvaluateProfileCard();
}

void EscapeMenuPanel::OnCollectionsClick(const std::string& nameInDatabase) {
    OpenPage("Collections");
    for (CollectionsPage* page : Object().GetInChildren<CollectionsPage>())
        page->SelectCollectionItem(nameInDatabase);
}

void EscapeMenuPanel::GoToMainPage() {
    wasOpenedOnPage = false;
    Focus()->TakeFocusAt(pages->GoToMainPage());
    EvaluateProfileCard();
}

bool EscapeMenuPanel::IsOnMainPage() const {
    return pages->IsOnMainPage();
}

bool EscapeMenuPanel::CycleContent(int by) {
    return pages->CycleContent(by);
}

// --- input

void EscapeMenuPanel::OnCloseButtonClick() {
    if (pages->IsOnMainPage() || wasOpenedOnPage)
        Hide();
    else
        GoToMainPage();
}

void EscapeMenuPanel::OnEscapeMenu() {
    ToggleShow();
}

// Whoever puts one device down and takes up another gets a pause for it. A prompt is one already, and the
// menu below it would take its focus.
void EscapeMenuPanel::OnInputTypeChanged(GameManager::InputType) {
    if (IsShowing())
        RefreshButtons();
    else if (!Animation().IsHiding() && !Panels::Instance()->IsCovered(*this))
        Show();
}
