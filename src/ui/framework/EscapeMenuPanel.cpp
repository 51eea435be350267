#include "ui/framework/EscapeMenuPanel.h"

#include "core/flow/GameFlowManager.h"
#include "core/input/VelmarchControls.h"
#include "core/saves/PersistenceManager.h"
#include "core/settings/BuildConfiguration.h"
#include "core/startup/Managers.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/CenterPanelAnimation.h"
#include "ui/framework/ConfirmationPanel.h"
#include "ui/framework/FocusablePanelComponent.h"
#include "ui/framework/GamepadMenuPanel.h"
#include "ui/framework/IMenuPage.h"
#include "ui/framework/InputBlockerPanel.h"
#include "ui/framework/Panels.h"

static const ComponentClass<EscapeMenuPanel> registration("EscapeMenuPanel");
static const PanelClass<EscapeMenuPanel> slot;

namespace {

void SetUsable(const Ref<Button>& button, bool isUsable) {
    button->SetInteractable(isUsable);
    button->Object().Get<CanvasGroup>()->SetOpacity(isUsable ? 1.0f : 0.5f);
}

void Ask(const std::string& question, std::function<void()> onYes) {
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->subtitleData = question;
    prompt->buttonTextData_1 = "No";
    prompt->buttonTextData_2 = "Yes";
    prompt->buttonAction_2 = std::move(onYes);
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

void Tell(const std::string& message) {
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->subtitleData = message;
    prompt->buttonTextData_2 = "OK";
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

void GoToMainMenu() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    saves->ClearCheckpoint();
    saves->skipSplashScreen = true;
    Panels::Instance()->EscapeMenuPanel()->Hide();
    GameManager::Instance()->LoadScene(GameManager::mainMenuSceneName);
}

bool IsSaveButtonForced() {
    return BuildConfiguration::DebugSettings().forceEnableSaveButton;
}

bool IsOrriskModeOn() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    return saves && saves->HasActiveSaveFile() && saves->ActiveSaveFile()->saveData.isOrriskModeOn;
}

} // namespace

EscapeMenuPanel::EscapeMenuPanel() = default;
EscapeMenuPanel::~EscapeMenuPanel() = default;

void EscapeMenuPanel::Describe(Description<EscapeMenuPanel>& description) {
    description.Field("menuContainer", &EscapeMenuPanel::menuContainer)
        .Field("pageContainer", &EscapeMenuPanel::pageContainer)
        .Field("pages", &EscapeMenuPanel::pages)
        .Field("headerTitle", &EscapeMenuPanel::headerTitle)
        .Field("pageButtons", &EscapeMenuPanel::pageButtons)
        .Field("loadLastCheckpointButton", &EscapeMenuPanel::loadLastCheckpointButton)
        .Field("loadDatabaseButton", &EscapeMenuPanel::loadDatabaseButton)
        .Field("exitButton", &EscapeMenuPanel::exitButton)
        .Field("campaignNameText", &EscapeMenuPanel::campaignNameText)
        .Field("versionText", &EscapeMenuPanel::versionText)
        .Field("inputBlockerPanel", &EscapeMenuPanel::inputBlockerPanel)
        .Operation("Show", &EscapeMenuPanel::Show)
        .Operation("Hide", &EscapeMenuPanel::Hide)
        .Operation("OpenPage", &EscapeMenuPanel::OpenPage)
        .Operation("GoToMainPage", &EscapeMenuPanel::GoToMainPage)
        .Operation("OnLoadLastCheckpointClick", &EscapeMenuPanel::OnLoadLastCheckpointClick)
        .Operation("OnMainMenuClick", &EscapeMenuPanel::OnMainMenuClick)
        .Operation("OnExitClick", &EscapeMenuPanel::OnExitClick)
        .Operation("OnLoadDatabaseClick", &EscapeMenuPanel::OnLoadDatabaseClick);
}

void EscapeMenuPanel::OnCreated() {
    Object().Get<CanvasGroup>()->SetInteractable(false);
    versionText->SetText(BuildConfiguration::DisplayVersion());
    exitButton->Object().SetActive(BuildConfiguration::FeatureFlags().MenuExitButton);
    loadDatabaseButton->Object().SetActive(Device::IsDevelopmentBuild());
    Focus()->Setup({}, {}, {}, [this] { OnCancel(); });
    controls = std::make_unique<VelmarchControls>();
    controls->UI().EscapeMenu().Performed().Add(this, &EscapeMenuPanel::OnEscapeMenu);
    controls->UI().Enable();
}

void EscapeMenuPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &EscapeMenuPanel::OnInputTypeChanged);
}

void EscapeMenuPanel::OnDestroyed() {
    controls.reset();
}

Ref<FocusablePanelComponent> EscapeMenuPanel::Focus() const {
    return Object().Get<FocusablePanelComponent>();
}

CenterPanelAnimation& EscapeMenuPanel::Animation() const {
    return *Ref<CenterPanelAnimation>(Object().Get<CenterPanelAnimation>());
}

bool EscapeMenuPanel::IsShowing() const {
    return Animation().IsShowing();
}

void EscapeMenuPanel::Show() {
    if (IsShowing())
        return;
    RefreshButtons();
    Object().Get<CanvasGroup>()->SetInteractable(true);
    inputBlockerPanel->Show();
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    campaignNameText->SetText(saves && saves->HasActiveSaveFile()
                                  ? "Campaign: " + saves->ActiveSaveFile()->saveData.campaignName
                                  : "");
    Animation().Show();
    GoToMainPage();
    Panels::Instance()->SetOnScreenButtonState();
}

void EscapeMenuPanel::Hide() {
    if (!IsShowing())
        return;
    ClosePage();
    Object().Get<CanvasGroup>()->SetInteractable(false);
    inputBlockerPanel->Hide();
    Animation().Hide();
    Focus()->SetNavigationModeForPanel(false);
    const Ref<Panels> panels = Panels::Instance();
    panels->SetOnScreenButtonState();
    if (GameManager::Instance()->IsCurrentInputGamepad())
        panels->FocusTopShowingPanel();
}

void EscapeMenuPanel::ToggleShow() {
    if (IsShowing())
        Hide();
    else
        Show();
}

// --- the main page

void EscapeMenuPanel::RefreshButtons() {
    const bool isGamepadActive = GameManager::Instance()->IsCurrentInputGamepad();
    for (const Ref<Button>& button : pageButtons) {
        const std::string& title = button->Object().Name();
        const bool isWanted = title == "Save"       ? IsSaveButtonForced() || !IsOrriskModeOn()
                              : title == "Controls" ? isGamepadActive
                                                    : true;
        button->Object().SetActive(isWanted && HasPage(title));
        if (title == "Save")
            SetUsable(button, CanSave());
    }
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    SetUsable(loadLastCheckpointButton, saves && saves->HasCheckpoint());
}

bool EscapeMenuPanel::CanSave() const {
    if (IsSaveButtonForced())
        return true;
    const Ref<::GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    return !IsOrriskModeOn() && !(flow && flow->IsStoryFragmentActive()) &&
           !Panels::Instance()->IsAnySaveBlockerShowing();
}

void EscapeMenuPanel::OnMainMenuClick() {
    Ask("Are you sure you want to go back to Main Menu?", &GoToMainMenu);
}

void EscapeMenuPanel::OnExitClick() {
    Ask("Are you sure you want to Exit to Desktop?", &FrameLoop::Quit);
}

void EscapeMenuPanel::OnLoadLastCheckpointClick() {
    Ask("Are you sure you want to load the last checkpoint?", &LoadLastCheckpoint);
}

// The menu goes with its scene, so the restoring belongs to the load.
void EscapeMenuPanel::LoadLastCheckpoint() {
    const Ref<Panels> panels = Panels::Instance();
    panels->HideHUD();
    panels->HideAllRightPanels();
    panels->HideOrMinimizeCenteredPanels();
    panels->EscapeMenuPanel()->Hide();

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

void EscapeMenuPanel::OnLoadDatabaseClick() {
    LoadDatabase();
}

Sequence EscapeMenuPanel::LoadDatabase() {
    Tell("Loading database from file.");
    co_await Seconds(0.5);
    PersistenceManager::Instance()->LoadDatabase([] {
        Tell("Database refreshed. Reloading scene.");
        GameManager::Instance()->ReloadCurrentScene();
    });
}

// --- pages

void EscapeMenuPanel::SetupSaveLoadPages() {
    for (IMenuPage* page : pages->GetInChildren<IMenuPage>())
        page->Prepare();
}

bool EscapeMenuPanel::HasPage(const std::string& title) const {
    return pages->Find(title) != nullptr;
}

void EscapeMenuPanel::OpenPage(const std::string& title) {
    if (!HasPage(title))
        return;
    Show();
    ClosePage();
    menuContainer->SetActive(false);
    pageContainer->SetActive(true);
    headerTitle->SetText(title);
    pages->Find(title)->SetActive(true);
    if (IMenuPage* page = OpenedPage())
        page->Open();
    Focus()->OnPanelFocus(true);
}

void EscapeMenuPanel::GoToMainPage() {
    ClosePage();
    pageContainer->SetActive(false);
    menuContainer->SetActive(true);
    Focus()->OnPanelFocus(true);
}

IMenuPage* EscapeMenuPanel::OpenedPage() const {
    for (const SceneObject* page : pages->Children())
        if (page->IsActive())
            return page->Get<IMenuPage>();
    return nullptr;
}

void EscapeMenuPanel::ClosePage() {
    if (IMenuPage* page = OpenedPage())
        page->Close();
    for (SceneObject* page : pages->Children())
        page->SetActive(false);
}

bool EscapeMenuPanel::CycleContent(int by) {
    IMenuPage* page = OpenedPage();
    return page && page->CycleContent(by);
}

// --- input

void EscapeMenuPanel::OnCancel() {
    if (menuContainer->IsActive())
        Hide();
    else
        GoToMainPage();
}

// A prompt has to be answered first.
void EscapeMenuPanel::OnEscapeMenu() {
    const Ref<Panels> panels = Panels::Instance();
    if (const Ref<::ConfirmationPanel> prompt = panels->ConfirmationPanel(); prompt && prompt->IsShowing())
        return;
    const Ref<Component> gamepadMenu = panels->GamepadMenuPanel();
    if (const Ref<IUIPanel> menu = RefCast<IUIPanel>(gamepadMenu); menu && menu->IsShowing())
        menu->Hide();
    ToggleShow();
}

// Whoever puts one device down and takes up another gets a pause for it.
void EscapeMenuPanel::OnInputTypeChanged(GameManager::InputType) {
    if (IsShowing())
        RefreshButtons();
    else if (!Animation().IsHiding())
        Show();
}
