#include "core/GameManager.h"

#include "core/audio/AudioManager.h"
#include "core/settings/BuildConfiguration.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenInteractionPanel.h"
#include "online/services/PushNotificationManager.h"
#include "platform/assets/Assets.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Cursor.h"
#include "platform/device/Device.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/Dispatch.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "startup/SceneStartup.h"
#include "startup/StoryAnswers.h"
#include "ui/framework/focus/PlayerInputHandler.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/DialogueSkipHelper.h"
#include "util/EventsHelper.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <utility>

static const ComponentClass<GameManager> registration("GameManager");

bool GameManager::isReady = false;
bool GameManager::isChangingScene = false;
bool GameManager::isPaused = false;
bool GameManager::isConnectedToInternet = true;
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
    description.Field("defaultCursorTexture", &GameManager::defaultCursorTexture)
        .Field("gamepadCursor", &GameManager::gamepadCursor)
        .Event("onInputTypeChanged", &GameManager::onInputTypeChanged);
}

void GameManager::OnCreated() {
    Console::SetEnabled(false); // the log has its own ways
    if (!SurviveIfFirst())
        return;
    StoryAnswers::Connect();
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
    isReady = isChangingScene = isPaused = false;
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

bool GameManager::IsCursorVisible() const {
    if (inputType != InputType::Gamepad)
        return inputType == InputType::MouseKeyboard;
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    const Ref<TokenInteractionPanel> tokenPanel = Panels::Instance()->TokenInteractionPanel();
    return !IsInMainMenu() && !(camera && camera->IsBlockedByUi()) &&
           !(tokenPanel && tokenPanel->IsShowing());
}

bool GameManager::IsCursorOutsideWindow() const {
    const glm::vec2 position = Input::PointerPosition();
    const glm::vec2 size = Screen::Size();
    return position.x < 0.0f || position.y < 0.0f || position.x > size.x || position.y > size.y;
}

void GameManager::OnFrame() {
    if (isPaused)
        return;
    const bool isGamepad = inputType == InputType::Gamepad;
    Cursor::SetVisible(!isGamepad && IsCursorVisible());
    if (gamepadCursor)
        gamepadCursor->SetActive(isGamepad && IsCursorVisible());
    HoverWithGamepad();
}

// What lies under the middle of the screen feels the gamepad's cursor as it feels the mouse, unless the
// gamepad speaks to a control: a menu may lie over the cursor. The cursor moves when the map does.
void GameManager::HoverWithGamepad() {
    const bool hovers = inputType == InputType::Gamepad && IsCursorVisible() && !Selection::Current();
    const glm::vec2 middle = Screen::Size() / 2;
    const Camera* camera = Camera::Main();
    const glm::vec3 before = std::exchange(cursorOnMap, camera ? camera->ToWorld(middle) : glm::vec3(0.0f));
    SceneObject* found = hovers ? Pointer::InterfaceAt(middle) : nullptr;
    if (hovered.Get() == found)
        return;
    PointerEvent event{.position = middle};
    if (camera && cursorOnMap != before)
        event.movement = middle - glm::vec2(camera->ToScreen(before));
    for (SceneObject* object = hovered.Get(); object; object = object->Parent())
        Dispatch<HoverHandler>(object, [&](HoverHandler& handler) { handler.OnPointerExit(event); });
    hovered = found;
    for (SceneObject* object = found; object; object = object->Parent())
        Dispatch<HoverHandler>(object, [&](HoverHandler& handler) { handler.OnPointerEnter(event); });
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
    LeaveScene();
    const Ref<FadePanel> fade = FadePanel::Instance();
    co_await Milliseconds{fade ? static_cast<int>(fade->GetFadeTime() * 1000.0f) : 0};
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

void GameManager::LeaveScene() {
    const Ref<Managers> managers = Managers::Instance();
    if (managers->CameraManager())
        managers->CameraManager()->ToggleRenderingPause(true);
    if (managers->PlayerInputHandler())
        managers->PlayerInputHandler()->SetPlayerInputState(false);
    if (FadePanel::Instance())
        FadePanel::Instance()->Setup("", {}, false);
    if (const Ref<AudioManager> audio = managers->AudioManager()) {
        audio->StopMusic();
        audio->StopMapAmbience();
        audio->StopMapMusic();
    }
}

// The scene before still stands.
void GameManager::OnSceneLoadFailed(const std::string& path) {
    Log::Error("The scene can't be loaded: " + path);
    if (path != MainMenuPath()) {
        Scenes::Load(MainMenuPath());
        return;
    }
    isLeaving = false;
    const Ref<Managers> managers = Managers::Instance();
    if (managers && managers->PlayerInputHandler())
        managers->PlayerInputHandler()->SetPlayerInputState(true);
    if (managers && managers->CameraManager())
        managers->CameraManager()->ToggleRenderingPause(false);
    BecomeReady();
    Uncover();
    PlayerPrompt::Warn("The main menu can't be loaded", "Please restart the game.");
}

void GameManager::OnSceneLoaded(const std::string& sceneName) {
    isLeaving = false;
    loadedScene = sceneName;
    StartScene(sceneName);
}

Task<> GameManager::StartScene(std::string sceneName) {
    const bool hasStory = co_await SceneStartup::Run(std::move(sceneName));
    if (hasStory) {
        BecomeReady();
        co_await Milliseconds{100};
    }
    Uncover();
}

void GameManager::BecomeReady() {
    isReady = true;
    isChangingScene = false;
    isPaused = isAway;
    EventsHelper::InvokeWithExceptionHandling(onReady);
    onReady.RemoveAll();
}

void GameManager::Uncover() {
    if (FadePanel::Instance())
        FadePanel::Instance()->Hide();
    if (Panels::Instance()->EscapeMenuPanel())
        Panels::Instance()->EscapeMenuPanel()->Hide();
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
    isAway = !hasFocus;
    if (!isReady)
        return;
    isPaused = isAway;
    if (const Ref<PushNotificationManager> notifications = Managers::Instance()->PushNotificationManager())
        notifications->OnFocusChanged(hasFocus);
}

void GameManager::OnApplicationQuit() {
    DialogueSkipHelper::SaveIfNeeded();
}
