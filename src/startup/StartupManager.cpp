#include "startup/StartupManager.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/settings/BuildConfiguration.h"
#include "flow/GameFlowManager.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/panels/TokenProgressPanel.h"
#include "map/view/MapLayerManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/KeywordsManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/hud/HUDPanelData.h"
#include "narrative/records/hud/WarProductionPanelData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "online/services/StoreManager.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/BottomLeftPanel.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/journal/JournalPanel.h"
#include "ui/menus/collections/CollectionItemManager.h"
#include "ui/screens/GamepadMenuPanel.h"
#include "ui/story/CharacterCustomizationPanel.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "ui/story/choices/TutorialPanel.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "war/operations/WarFlowManager.h"
#include "war/ui/WarProductionPanel.h"

static const ComponentClass<StartupManager> registration;
static const ManagerClass<StartupManager> slot;

namespace {

template <typename Record>
Ref<Record> FirstOf(const std::vector<Ref<Record>>& records) {
    return records.empty() ? Ref<Record>() : records.front();
}

// Whoever left the game before its end finds it again.
void StartMissedConversation(const std::string& name) {
    const auto conversation = ArticyDataManager::Find<ConversationData>(name);
    const Ref<ConversationPanel> panel = Panels::Instance()->ConversationPanel();
    if (conversation && !conversation->IsDone() && panel)
        panel->Setup(conversation);
}

} // namespace

void StartupManager::Describe(Description<StartupManager>& description) {
    description.Events<&StartupManager::onStartupCompleted>();
}

void StartupManager::OnCreated() {
    Console::OnMessage().Add(this, &StartupManager::OnLogMessage);
}

void StartupManager::OnLogMessage(const ConsoleMessage& message) {
    if (message.kind == ConsoleKind::Exception)
        Log::Error("Log Text: " + message.text + " \n Stack Trace: " + message.trace);
}

bool StartupManager::IsStartupCompleted() const {
    return Managers::Instance()->GameFlowManager()->IsSceneSetUp();
}

Sequence StartupManager::SetUpStory() {
    co_await NextFrame();
    GameManager::Instance()->SetIsLoading(true);
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->GoToMainMapCenter();
    PersistenceManager::Instance()->LoadSaveFile(PersistenceManager::Instance()->ActiveSaveFile());
    co_await NextFrame();
    LoadTurn();
    co_await NextFrame();
    StartPrologueOrMainGame();
}

void StartupManager::LoadTurn() {
    const Ref<Managers> managers = Managers::Instance();
    if (managers->KeywordsManager())
        managers->KeywordsManager()->SetupKeywords();
    managers->TokenManager()->SetupAllTokens();
    const Ref<GameFlowManager> flow = managers->GameFlowManager();
    // The first step belongs to the customisation.
    if (BuildConfiguration::DebugSettings().skipCharacterCustomization && flow->CurrentStepNo() == 1 &&
        flow->CurrentTurnNo() == 1)
        flow->SetCurrentStepNo(2);
    if (managers->WarFlowManager())
        managers->WarFlowManager()->TakeUpEnd();
    flow->InitializeTurnData();
}

void StartupManager::StartPrologueOrMainGame() {
    GameManager::Instance()->SetIsLoading(false);
    const Ref<Panels> panels = Panels::Instance();
    if (panels->ProfileHUDPanel())
        panels->ProfileHUDPanel()->Setup();

    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    const Ref<PrologueEpiloguePanel> prologue = panels->PrologueEpiloguePanel();
    const bool isFinished =
        storyPack->IsPrologueFinished() || BuildConfiguration::DebugSettings().skipPrologue;
    if (isFinished || !prologue) {
        if (prologue)
            prologue->Hide();
        InitializeMainGame();
        return;
    }
    prologue->RegisterToOnPrologueFinished(this, [this] { InitializeMainGame(); });
    if (storyPack->IsPrologueSkipped())
        prologue->SetupPrologueSkip();
    else
        prologue->SetupPrologue();
}

Sequence StartupManager::SetUpMainGame() {
    const Ref<Panels> panels = Panels::Instance();
    Managers::Instance()->AudioManager()->PlayMapMusic();
    Managers::Instance()->AudioManager()->PlayMapAmbience();
    if (panels->JournalPanel())
        panels->JournalPanel()->Setup();
    co_await NextFrame();

    const Ref<Managers> managers = Managers::Instance();
    if (managers->CollectionItemManager())
        managers->CollectionItemManager()->Setup();
    MapLayerManager::Refresh();
    if (managers->CameraManager())
        managers->CameraManager()->Setup();
    if (managers->WarFlowManager())
        managers->WarFlowManager()->Setup();
    if (panels->TutorialPanel())
        panels->TutorialPanel()->Setup(panels->TutorialPanel()->warTutorialNameInDatabase);
    co_await NextFrame();

    SetUpPanels();
    co_await Until([] { return !Panels::Instance()->IsPanelUpdatesInProgress(); });
    StartCustomization();
    OpenScene();
}

void StartupManager::OpenScene() {
    Managers::Instance()->GameFlowManager()->SetIsSceneSetUp();
    const Ref<Panels> panels = Panels::Instance();
    for (const Ref<InputBlockerPanel>& blocker : panels->InputBlockerPanels())
        if (blocker)
            blocker->EndStart();
    if (panels->TutorialPanel())
        panels->TutorialPanel()->OpenAgain();
    onStartupCompleted.Raise();
}

void StartupManager::SetUpPanels() {
    const Ref<Panels> panels = Panels::Instance();
    const Ref<HUDPanelData> hudPanelData = FirstOf(ArticyDataManager::HUDPanelData());
    if (panels->HUDPanel())
        panels->HUDPanel()->Setup(hudPanelData);
    if (panels->GamepadMenuPanel())
        panels->GamepadMenuPanel()->Setup(hudPanelData);
    if (panels->WarProductionPanel())
        panels->WarProductionPanel()->Setup(FirstOf(ArticyDataManager::WarProductionPanelData()));
    panels->UpdatePanels();
    if (panels->NotificationPanel())
        panels->NotificationPanel()->Setup();
}

void StartupManager::StartCustomization() {
    const Ref<Panels> panels = Panels::Instance();
    const std::string storyPack = ArticyDataManager::CurrentStoryPackData()->nameInDatabase;
    const Ref<CharacterCustomizationPanelData> record = PortraitPanel::FindCustomization(storyPack);
    if (!record)
        Log::Error("Cant find character customization data for current story pack: " + storyPack);

    const Ref<CharacterCustomizationPanel> customization = panels->CharacterCustomizationPanel();
    const bool isDone =
        !record || record->IsDone() || BuildConfiguration::DebugSettings().skipCharacterCustomization;
    if (!isDone && customization) {
        customization->RegisterToOnCharacterCustomizationFinished(this, [this] {
            OnCharacterCustomizationFinished();
            PersistenceManager::Instance()->Autosave();
        });
        customization->Setup(record);
        return;
    }
    OnCharacterCustomizationFinished();
    if (record && record->IsDone())
        StartMissedConversation(record->characterCustomizationPanelProperties.conversationOnFinish);
}

void StartupManager::OnCharacterCustomizationFinished() {
    const Ref<Panels> panels = Panels::Instance();
    if (panels->TokenIndicatorPanel())
        panels->TokenIndicatorPanel()->Setup();
    if (panels->TokenProgressPanel())
        panels->TokenProgressPanel()->Setup();
    if (panels->CharacterDetailsPanel())
        panels->CharacterDetailsPanel()->Setup();
    if (panels->BottomLeftPanel())
        panels->BottomLeftPanel()->Setup();
    panels->ShowHUD();
    const BuildConfiguration::BuildDebugSettings& debug = BuildConfiguration::DebugSettings();
    if (const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
        war && debug.startWithOperation)
        war->SetupDebugWar(debug.debugWarFragmentNameInDatabase);
    GameManager::Instance()->SetGameState(GameState::FreeLook);
    Managers::Instance()->StoreManager()->ClearRichPresence();
}
