#pragma once

#include "core/GameState.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Task.h"
#include "util/Singleton.h"

#include <functional>
#include <string>

// Owns the order in which the game starts, after the launch and after every change of scene, and the few
// states that everybody asks for. SceneSteps does what is to be done in that order.
class GameManager : public Singleton<GameManager> {
public:
    enum class InputType { MouseKeyboard = 0, Gamepad = 1, Touch = 2 };

    static constexpr const char* mainMenuSceneName = "Main Menu";

    static void Describe(Description<GameManager>& description);

    // The start-up of the current scene has ended. A story may still be setting itself up.
    static bool IsReady() { return isReady; }
    // From the moment at which a scene is left until the next one stands.
    static bool IsChangingScene() { return isChangingScene; }
    // The application is paused or out of focus.
    static bool IsPaused() { return isPaused; }
    // As the last check found it.
    static bool IsConnectedToInternet() { return isConnectedToInternet; }
    // A phase of the war is played: its map lies over the country's.
    static bool IsInWarOperation() { return isInWarOperation; }
    static void SetIsInWarOperation(bool value) { isInWarOperation = value; }

    // Calls the method now, or once when the start-up has ended.
    template <typename Owner, typename Class>
    static void OnReady(Owner* owner, void (Class::*method)()) {
        if (isReady) {
            (owner->*method)();
            return;
        }
        onReady.Remove(owner, method);
        onReady.Add(owner, method);
    }
    static void OnReady(Ref<Referable> owner, std::function<void()> callback);

    bool IsInMainMenu() const;
    GameState GetGameState() const { return gameState; }
    void SetGameState(GameState state) { gameState = state; }
    bool IsInIntro() const;
    // A story scene is setting itself up.
    bool IsLoading() const { return isLoading; }
    void SetIsLoading(bool value) { isLoading = value; }

    // What the player uses.
    static InputType GetCurrentInputType() { return inputType; }
    static bool IsCurrentInputMouseKeyboard() { return inputType == InputType::MouseKeyboard; }
    static bool IsCurrentInputGamepad() { return inputType == InputType::Gamepad; }
    static bool IsCurrentInputTouch() { return inputType == InputType::Touch; }
    void SetInputType(InputType type);
    // An owner with its method, or an owner with a function; they may take the new type.
    template <typename... Listener>
    void RegisterToOnInputTypeChanged(Listener... listener) {
        onInputTypeChanged.Add(listener...);
    }

    static bool IsCursorOutsideWindow();

    // Every change of scene: fades, calls back while nothing can be seen, then loads. An unknown scene
    // changes nothing; where the callback or the load fails, the main menu comes instead. While one scene is
    // being left for another, further requests are dropped together with their callbacks.
    void LoadScene(const std::string& sceneName, std::function<void()> callback = {});
    void LoadScene(int sceneIndex, std::function<void()> callback = {});
    void ReloadCurrentScene();

    // Whether the server in use answers. The callback hears it within ten seconds.
    void CheckInternetConnection(std::function<void(bool)> callback = {});
    Task<bool> CheckInternetConnectionAsync();

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnFrame() override;
    void OnApplicationPause(bool isPaused) override;
    void OnApplicationFocus(bool hasFocus) override;

private:
    Task<> ChangeScene(std::string path, std::function<void()> callback);
    void OnSceneLoaded(const std::string& sceneName);
    void OnSceneLoadFailed(const std::string& path);
    Task<> StartScene(std::string sceneName);
    void BecomeReady();

    static bool isReady;
    static bool isChangingScene;
    static bool isPaused;
    static bool isConnectedToInternet;
    static bool isInWarOperation;
    static InputType inputType;
    static Event<> onReady;

    GameState gameState = GameState::MainMenu;
    bool isLoading = true;
    bool isLeaving = false; // from the request for another scene until one has been loaded
    bool isAway = false;    // paused or out of focus, also while the game isn't ready
    std::string loadedScene;
    AssetPath defaultCursorTexture;
    Event<InputType> onInputTypeChanged;
};
