#include "startup/GameFixture.h"

#include "core/settings/LocalPlayerSettings.h"
#include "narrative/StoryHost.h"
#include "platform/assets/AssetFiles.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"

#include <algorithm>
#include <filesystem>
#include <iostream>

#include <sys/wait.h>
#include <unistd.h>

GameFixture::GameFixture() : record(MakeShared<ConsoleRecord>()) {
    const std::string source = VELMARCH_SOURCE_DIR;
    AssetFiles::SetRoots({source + "/tests/startup/game", source + "/assets", source + "/build/art"});
    Device::SetDataFolder(folder.Path());
}

void GameFixture::ReplaceAsset(const std::string& name, const std::string& content) {
    const std::string own = folder / "assets";
    Files::Replace(own + "/" + name, content);
    std::vector<std::string> roots = AssetFiles::Roots();
    if (roots.front() != own)
        roots.insert(roots.begin(), own);
    AssetFiles::SetRoots(roots);
}

void GameFixture::TearDown() {
    Quit();
    AssetFiles::SetRoots({});
    SceneFixture::TearDown();
}

void GameFixture::Start() {
    Scenes::Load("scenes/Main Menu.xml");
    WaitUntilReady();
}

void GameFixture::StartInKastmoor() {
    Start();
    Saves().CreateNewCampaign("Spring");
    Step(3);
    Enter("Kastmoor");
}

void GameFixture::Quit() {
    FrameLoop::ShutDown();
    DialogueState::Reset();
    LocalPlayerSettings::Reset();
    CloudDevice::Reset();
    StoryHost::Instance() = {};
    Console::SetEnabled(true);
}

void GameFixture::Enter(const std::string& scene, std::function<void()> callback) {
    GameManager::Instance()->LoadScene(scene, std::move(callback));
    WaitUntilReady();
}

void GameFixture::PlayFragment(const Ref<StoryFragmentData>& fragment) {
    const Ref<RunningPart> part = MakeShared<RunningPart>(fragment);
    Flow().OnStoryFragmentStart(part);
    Flow().FinishStoryFragment(part);
}

void GameFixture::WaitUntilReady() {
    Step(6); // the load begins
    for (int frame = 0; frame < 600 && !GameManager::IsReady(); ++frame)
        Step();
    ASSERT_TRUE(GameManager::IsReady());
    Wait(0.5);
}

bool GameFixture::RunApart(const std::function<void()>& work) {
    const pid_t process = fork();
    if (process == 0) {
        try {
            work();
        } catch (const std::exception& failure) {
            ADD_FAILURE() << failure.what();
        }
        for (const std::string& error : HasFailure() ? record->Errors() : std::vector<std::string>())
            std::cerr << "logged: " << error << "\n";
        _exit(HasFailure() ? 1 : 0);
    }
    int status = 0;
    waitpid(process, &status, 0);
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

std::vector<std::string> GameFixture::SaveFileNames() const {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(folder.Path()))
        if (entry.path().extension() == ".json")
            names.push_back(entry.path().filename().string());
    std::sort(names.begin(), names.end());
    return names;
}

std::vector<std::string> GameFixture::Told() {
    const Ref<ConfirmationPanel> prompt = Panels::Instance()->ConfirmationPanel();
    std::vector<std::string> titles;
    while (prompt->CurrentPanelData()) {
        titles.push_back(prompt->CurrentPanelData()->titleData);
        prompt->NextConfirmationPanelOrHide();
    }
    return titles;
}

ContinueButtonPanel& GameFixture::EndTurnButton() {
    return *Panels::Instance()->ContinueButtonPanel();
}
