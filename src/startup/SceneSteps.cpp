#include "core/SceneSteps.h"
#include "core/audio/AudioManager.h"
#include "map/camera/CameraManager.h"
#include "startup/SceneStartup.h"
#include "startup/StoryAnswers.h"
#include "ui/framework/focus/PlayerInputHandler.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "util/Managers.h"

#include <utility>

void SceneSteps::Begin() {
    StoryAnswers::Connect();
}

Milliseconds SceneSteps::Leave() {
    const Ref<Managers> managers = Managers::Instance();
    if (managers->CameraManager())
        managers->CameraManager()->ToggleRenderingPause(true);
    managers->PlayerInputHandler()->SetPlayerInputState(false);
    const Ref<FadePanel> fade = FadePanel::Instance();
    if (fade)
        fade->Setup("", {}, false);
    managers->AudioManager()->StopMusic();
    managers->AudioManager()->StopMapAmbience();
    managers->AudioManager()->StopMapMusic();
    return Milliseconds{fade ? static_cast<int>(fade->GetFadeTime() * 1000.0f) : 0};
}

Task<bool> SceneSteps::Start(std::string sceneName) {
    return SceneStartup::Run(std::move(sceneName));
}

void SceneSteps::Uncover() {
    if (FadePanel::Instance())
        FadePanel::Instance()->Hide();
    if (Panels::Instance()->EscapeMenuPanel())
        Panels::Instance()->EscapeMenuPanel()->Hide();
}

void SceneSteps::Stay() {
    const Ref<Managers> managers = Managers::Instance();
    managers->PlayerInputHandler()->SetPlayerInputState(true);
    if (managers->CameraManager())
        managers->CameraManager()->ToggleRenderingPause(false);
    Uncover();
    PlayerPrompt::Warn("The main menu can't be loaded", "Please restart the game.");
}
