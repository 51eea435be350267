#include "core/startup/GameManager.h"

#include "core/startup/Managers.h"
#include "core/util/EventsHelper.h"
#include "core/util/Platform.h"
#include "online/PushNotificationManager.h"
#include "platform/device/Device.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "ui/story/DialogueSkipHelper.h"

#include <utility>

static const ComponentClass<GameManager> registration("GameManager");

bool GameManager::isReady = false;
bool GameManager::isPaused = false;
bool GameManager::isConnectedToInternet = true;
Event<> GameManager::onReady;

void GameManager::Describe(Description<GameManager>& description) {
    description.Field("defaultCursorTexture", &GameManager::defaultCursorTexture)
        .Field("gamepadCursorTexture", &GameManager::gamepadCursorTexture)
        .Event("onInputTypeChanged", &GameManager::onInputTypeChanged);
}

void GameManager::OnCreated() {
    if (!SurviveIfFirst())
        return;
    if (Platform::IsMobile())
        Device::AllowSleep(false);
}

void GameManager::OnReady(Ref<Referable> owner, std::function<void()> callback) {
    if (isReady)
        callback();
    else
        onReady.Add(std::move(owner), std::move(callback));
}

bool GameManager::IsInMainMenu() const {
    return loadedScene == "Main Menu";
}

bool GameManager::IsInIntro() const {
    return gameState == GameState::CharacterCustomization || gameState == GameState::PrologueEpilogue;
}

void GameManager::SetInputType(InputType type) {
    if (type == inputType)
        return;
    inputType = type;
    onInputTypeChanged.Raise(type);
}

Sequence GameManager::WaitAndCall(float seconds, std::function<void()> callback) {
    co_await Seconds(seconds);
    if (callback)
        callback();
}

void GameManager::OnApplicationPause(bool isApplicationPaused) {
    if (isReady)
        isPaused = isApplicationPaused;
}

void GameManager::OnApplicationFocus(bool hasFocus) {
    if (!isReady)
        return;
    isPaused = !hasFocus;
    if (const Ref<Managers> managers = Managers::Instance(); managers && managers->PushNotificationManager())
        managers->PushNotificationManager()->OnFocusChanged(hasFocus);
}

void GameManager::OnApplicationQuit() {
    DialogueSkipHelper::SaveIfNeeded();
}
