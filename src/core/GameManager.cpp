#include "core/GameManager.h"

#include "core/SceneSteps.h"
#include "core/settings/BuildConfiguration.h"
#include "platform/assets/Assets.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Cursor.h"
#include "platform/device/Device.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "util/EventsHelper.h"
#include "util/Log.h"
#include "util/Platform.h"

#include <utility>

static const ComponentClass<GameManager> registration;

bool GameManager::isReady = false;
bool GameManager::isChangingScene = false;
bool GameManager::isPaused = false;
bool GameManager::isConnectedToInternet = true;
bool GameManager::isInWarOperation = false;
GameManager::InputType GameManager::inputType = InputType::MouseKeyboard;
Event<> GameManager::onReady;

namespace {

Task<> Answer(Task<bool> check, std::function<void(bool)> callback) {
    const bool answer = co_await check;
    if (callback)
        callback(answer);
}

const std::string& MainMenuPath() {
    return BuildConfiguration::Instance()->sceneConfigurations.at(0).assetReference;
}

} // namespace

void GameManager::Describe(Description<GameManager>& description) {
    description.Fields<&GameManager::defaultCursorTexture>().Events<&GameManager::onInputTypeChanged>();
}

void GameManager::OnCreated() {
    Console::SetEnabled(false); // the log has its own ways
    if (!SurviveIfFirst())
        return;
    SceneSteps::Begin();
    if (Platform::IsMobile())
        Device::AllowSleep(false);
    Text::SetSmallestSize(Platform::IsMobile() ? 9.0f : 0.0f);
    Scenes::OnSceneLoaded().Add(this, &GameManager::OnSceneLoaded);
    Scenes::OnLoadFailed().Add(this, &GameManager::OnSceneLoadFailed);
}

// The game ends; tests start it again in the same process.
void GameManager::OnDestroyed() {
    if (Instance().Get() != this)
        return;
    isReady = isChangingScene = isPaused = isInWarOperation = false;
    inputType = InputType::MouseKeyboard;
    onReady.RemoveAll();
}

void GameManager::OnReady(Ref<Referable> owner, std::function<void()> callback) {
    if (isReady)
        callback();
    else
        onReady.Add(std::move(owner), std::move(callback));
}

bool GameManager::IsInMainMenu() const {
    return loadedScene == mainMenuSceneName;
}

bool GameManager::IsInIntro() const {
    return gameState == GameState::CharacterCustomization || gameState == GameState::PrologueEpilogue;
}

// --- the cursor

void GameManager::SetInputType(InputType type) {
    if (type == inputType)
        return;
    inputType = type;
    if (type != InputType::Touch)
        Cursor::SetLocked(type == InputType::Gamepad);
    if (type == InputType::Gamepad)
        Cursor::SetVisible(false);
    if (type == InputType::MouseKeyboard && !defaultCursorTexture.IsEmpty())
        Cursor::SetPicture(Assets::Load<Texture>(defaultCursorTexture));
    onInputTypeChanged.Raise(type);
}

bool GameManager::IsCursorOutsideWindow() {
    const glm::vec2 position = Input::PointerPosition();
    const glm::vec2 size = Screen::Size();
    return position.x < 0.0f || position.y < 0.0f || position.x > size.x || position.y > size.y;
}

// A finger hides the mouse's pointer. Moving the mouse brings it back, but only a press takes the mouse up.
void GameManager::OnFrame() {
    if (!isPaused)
        Cursor::SetVisible(inputType != InputType::Gamepad && Input::PointingDevice() == DeviceKind::Mouse);
}

// --- changing the scene

void GameManager::LoadScene(const std::string& sceneName, std::function<void()> callback) {
    const Ref<BuildConfiguration> configuration = BuildConfiguration::Instance();
    const int index = configuration->GetSceneIndex(sceneName);
    if (index < 0) {
        Console::Information("Scene configuration not found: " + sceneName);
        return;
    }
    LoadScene(index, std::move(callback));
}

void GameManager::LoadScene(int sceneIndex, std::function<void()> callback) {
    const auto& scenes = BuildConfiguration::Instance()->sceneConfigurations;
    if (sceneIndex < 0 || sceneIndex >= static_cast<int>(scenes.size())) {
        Console::Information("Scene not found: " + std::to_string(sceneIndex));
        return;
    }
    ChangeScene(scenes[static_cast<std::size_t>(sceneIndex)].assetReference, std::move(callback));
}

void GameManager::ReloadCurrentScene() {
    LoadScene(Scenes::CurrentName());
}

Task<> GameManager::ChangeScene(std::string path, std::function<void()> callback) {
    if (isLeaving) {
        Log::Info("Another scene is on its way, this one isn't loaded: " + path);
        co_return;
    }
    isLeaving = isChangingScene = true;
    const Milliseconds fade = SceneSteps::Leave();
    co_await fade;
    try {
        if (callback)
            callback();
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        path = MainMenuPath();
    }
    isReady = false;
    Scenes::Load(path);
}

// The scene before still stands.
void GameManager::OnSceneLoadFailed(const std::string& path) {
    Log::Error("The scene can't be loaded: " + path);
    if (path != MainMenuPath()) {
        Scenes::Load(MainMenuPath());
        return;
    }
    isLeaving = false;
    BecomeReady();
    SceneSteps::Stay();
}

void GameManager::OnSceneLoaded(const std::string& sceneName) {
    isLeaving = false;
    loadedScene = sceneName;
    StartScene(sceneName);
}

Task<> GameManager::StartScene(std::string sceneName) {
    const bool hasStory = co_await SceneSteps::Start(std::move(sceneName));
    if (hasStory) {
        BecomeReady();
        co_await Milliseconds{100};
    }
    SceneSteps::Uncover();
}

void GameManager::BecomeReady() {
    isReady = true;
    isChangingScene = false;
    isPaused = isAway;
    EventsHelper::InvokeWithExceptionHandling(onReady);
    onReady.RemoveAll();
}

// --- what the system tells

void GameManager::CheckInternetConnection(std::function<void(bool)> callback) {
    Answer(CheckInternetConnectionAsync(), std::move(callback));
}

Task<bool> GameManager::CheckInternetConnectionAsync() {
    if (CloudDevice::Server().IsRemote() && !Device::IsNetworkReachable()) {
        isConnectedToInternet = false;
        co_return false;
    }
    isConnectedToInternet = co_await CloudDevice::CheckServer();
    Console::Information(isConnectedToInternet ? "Internet check success" : "Internet check failed");
    co_return isConnectedToInternet;
}

void GameManager::OnApplicationPause(bool isApplicationPaused) {
    isAway = isApplicationPaused;
    if (isReady)
        isPaused = isAway;
}

void GameManager::OnApplicationFocus(bool hasFocus) {
    OnApplicationPause(!hasFocus);
}
