#include "startup/SceneStartup.h"

#include "core/GameManager.h"
#include "core/audio/UISoundEffectHandler.h"
#include "map/MapManager.h"
#include "narrative/ArticyDataManager.h"
#include "online/accounts/AuthManager.h"
#include "online/cloud/CloudServicesManager.h"
#include "online/services/PushNotificationManager.h"
#include "online/services/StoreManager.h"
#include "online/services/TimedEventManager.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/scene/Console.h"
#include "platform/scene/FrameLoop.h"
#include "platform/ui/Canvas.h"
#include "saves/PersistenceManager.h"
#include "startup/MainMenuStartupManager.h"
#include "startup/StartupManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/menus/options/OptionsManager.h"
#include "ui/story/DialogueSkipHelper.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "war/tiles/WarTileRaycaster.h"

#include <functional>
#include <stdexcept>

namespace {

// Between two pieces of work, so that the fade's loading sign moves on.
constexpr Milliseconds breath{100};

void ReportBlock(const std::string& label) {
    const std::string failure = DescribeError(std::current_exception());
    Console::Exception(std::make_exception_ptr(std::runtime_error(label + ": " + failure)));
}

void RunBlock(const std::string& labelOfFailure, const std::function<void()>& block) {
    try {
        block();
    } catch (...) {
        ReportBlock(labelOfFailure);
    }
}

} // namespace

Task<bool> SceneStartup::Run(std::string sceneName) {
    Console::Information("OnSceneLoaded with " + sceneName);
    const bool hasStory = co_await LoadStory(sceneName);
    if (!hasStory) {
        TellNoStory();
        co_return false;
    }
    RunBlock("UserAnalyticsData initialization failed", &UserAnalyticsData::Initialize);
    RunBlock("DialogueSkipHelper initialization failed", &DialogueSkipHelper::Initialize);
    RunBlock("Cloud related exception", &StartOnlineServices);
    RunBlock("Startup manager related exception", [&] { InitializeStartupManager(sceneName); });
    co_await breath;
    co_await StartSceneManagers();
    co_await breath;
    co_return true;
}

Task<bool> SceneStartup::LoadStory(std::string sceneName) {
    try {
        Managers::Instance()->Initialize();
        Panels::Instance()->Initialize();
        const Ref<PersistenceManager> persistence = PersistenceManager::Instance();
        const bool hasDatabase = co_await persistence->LoadDatabaseAsync();
        if (!hasDatabase)
            co_return false;
        persistence->InitializeSaveFiles();
        co_await breath;
        persistence->SetupArticyDatabase();
        co_await breath;
        ArticyDataManager::Initialize(sceneName);
    } catch (...) {
        ReportBlock("Save file or data related exception");
    }
    co_return true;
}

void SceneStartup::StartOnlineServices() {
    const Ref<Managers> managers = Managers::Instance();
    managers->CloudServicesManager()->SetupRemoteConfigValues();
    managers->AuthManager()->Initialize();
    managers->PushNotificationManager()->Initialize();
}

void SceneStartup::InitializeStartupManager(const std::string& sceneName) {
    const Ref<Managers> managers = Managers::Instance();
    if (sceneName == GameManager::mainMenuSceneName)
        managers->MainMenuStartupManager()->Initialize();
    else
        managers->StartupManager()->Initialize();
}

Task<> SceneStartup::StartSceneManagers() {
    try {
        UISoundEffectHandler::AddToControls();
        const Ref<Managers> managers = Managers::Instance();
        if (managers->MapManager())
            managers->MapManager()->LoadMap(MapConfiguration::MapType::Base);
        if (managers->WarTileRaycaster())
            managers->WarTileRaycaster()->Initialize();
        managers->OptionsManager()->Initialize();
        managers->TimedEventManager()->Initialize();
        co_await managers->StoreManager()->LoadAchievementsAsync();
    } catch (...) {
        ReportBlock("Managers initialization related exception");
    }
}

void SceneStartup::TellNoStory() {
    Log::Error("Database loading failed.");
    const Ref<ConfirmationPanel> prompt = Panels::Instance()->ConfirmationPanel();
    if (!prompt)
        return;
    if (Canvas* canvas = prompt->Object().Get<Canvas>())
        canvas->SetSortingOrder(1000);
    const auto data = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    data->titleData = "An unrecoverable error happened";
    data->subtitleData = "<br>Please restart the game or contact support";
    data->severityType = ConfirmationPanel::SeverityType::Warning;
    data->buttonTextData_1 = "OK";
    data->buttonAction_1 = [] {
        Console::Exception(
            std::make_exception_ptr(std::runtime_error("Database loading failed. Application will quit.")));
        FrameLoop::Quit();
    };
    prompt->Setup(data);
}
