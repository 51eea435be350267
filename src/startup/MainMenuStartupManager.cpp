#include "startup/MainMenuStartupManager.h"

#include "core/settings/BuildConfiguration.h"
#include "core/settings/LocalPlayerSettings.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/RSSFeedManager.h"
#include "online/ui/ConsentPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "online/ui/WelcomePanel.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/SplashScreenPanel.h"
#include "ui/screens/QuietMoment.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<MainMenuStartupManager> registration;
static const ManagerClass<MainMenuStartupManager> slot;

namespace {

constexpr const char* welcomePanelShownKey = "WelcomePanelShown";

} // namespace

void MainMenuStartupManager::Describe(Description<MainMenuStartupManager>& description) {
    description.Events<&MainMenuStartupManager::onStartupCompleted>();
}

void MainMenuStartupManager::OnCreated() {
    Console::OnMessage().Add(this, &MainMenuStartupManager::OnLogMessage);
}

void MainMenuStartupManager::OnLogMessage(const ConsoleMessage& message) {
    if (message.kind == ConsoleKind::Error || message.kind == ConsoleKind::Exception)
        Log::Error("Log Text: " + message.text + " \n Stack Trace: " + message.trace);
}

void MainMenuStartupManager::Initialize() {
    const Ref<PersistenceManager> persistence = PersistenceManager::Instance();
    const bool skipsSplashScreen = std::exchange(persistence->skipSplashScreen, false);
    // The menu itself takes the request for the story selection.
    const bool goesStraightOn = skipsSplashScreen || persistence->goToStorySelectionOnLoad ||
                                !Panels::Instance()->SplashScreenPanel();
    if (goesStraightOn || !Try(&MainMenuStartupManager::ShowSplashScreen))
        OnSplashScreenFinished();
}

// False when it failed, which is logged.
bool MainMenuStartupManager::Try(void (MainMenuStartupManager::*part)()) {
    try {
        (this->*part)();
        return true;
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        return false;
    }
}

void MainMenuStartupManager::ShowSplashScreen() {
    const Ref<SplashScreenPanel> splashScreen = Panels::Instance()->SplashScreenPanel();
    splashScreen->RegisterToOnSplashScreenFinished(this, [this] { OnSplashScreenFinished(); });
    splashScreen->Setup();
}

void MainMenuStartupManager::OnSplashScreenFinished() {
    const bool mustAsk = AnalyticsManager::IsAnalyticsConsentRequired() && Panels::Instance()->ConsentPanel();
    if (!mustAsk || !Try(&MainMenuStartupManager::AskForConsent))
        OnConsentCompleted();
}

void MainMenuStartupManager::AskForConsent() {
    const Ref<ConsentPanel> consent = Panels::Instance()->ConsentPanel();
    consent->RegisterToOnConsentCompleted(this, [this] { OnConsentCompleted(); });
    consent->Setup();
}

void MainMenuStartupManager::OnConsentCompleted() {
    Try(&MainMenuStartupManager::ShowMenu);
    if (BuildConfiguration::FeatureFlags().WelcomePanel &&
        LocalPlayerSettings::GetInt(welcomePanelShownKey) != 1)
        Welcome();
    onStartupCompleted.Raise();
}

void MainMenuStartupManager::ShowMenu() {
    const Ref<Panels> panels = Panels::Instance();
    if (panels->ConsentPanel())
        panels->ConsentPanel()->RemoveAllConsentCompletedListeners();
    if (panels->MainMenuPanel())
        panels->MainMenuPanel()->Setup();
    if (panels->ProfileHUDPanel())
        panels->ProfileHUDPanel()->Setup();
    if (const Ref<RSSFeedManager> feeds = Managers::Instance()->RSSFeedManager())
        feeds->Setup();
}

// The title page comes first.
Sequence MainMenuStartupManager::Welcome() {
    co_await Seconds(1.0);
    QuietMoment::Await(this, [this] { ShowWelcome(); });
}

// Noted first: the game may end while the panel is open.
void MainMenuStartupManager::ShowWelcome() {
    LocalPlayerSettings::SetInt(welcomePanelShownKey, 1);
    LocalPlayerSettings::Save();
    Panels::Instance()->WelcomePanel()->Show();
}
