#include "ui/menus/saves/CampaignLoader.h"

#include "core/GameManager.h"
#include "core/settings/BuildConfiguration.h"
#include "map/camera/MainMenuCameraManager.h"
#include "narrative/ArticyDataManager.h"
#include "platform/device/Files.h"
#include "platform/scene/Scenes.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFileNotWritten.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "util/Log.h"
#include "util/Managers.h"

namespace {

bool IsKnown(int scene) {
    return scene >= 0 && scene < static_cast<int>(BuildConfiguration::Instance()->sceneConfigurations.size());
}

void TellNotLoaded(const std::string& reason) {
    PlayerPrompt::Warn("This save can't be loaded", reason);
}

void MakeLive(const Ref<SaveFile>& saveFile) {
    try {
        PersistenceManager::Instance()->LoadSaveFile(saveFile);
    } catch (const SaveFileNotWritten& failure) {
        TellNotLoaded(std::string("This device can't be written to: ") + failure.what());
        throw;
    } catch (const std::exception&) {
        TellNotLoaded("Its file is damaged.");
        throw;
    }
    PersistenceManager::Instance()->ClearCheckpoint();
}

bool TryMakeLive(const Ref<SaveFile>& saveFile) {
    try {
        MakeLive(saveFile);
        return true;
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        PersistenceManager::Instance()->ActiveSaveFile()->ApplyArticyData();
        return false;
    }
}

void OpenStorySelection(const Ref<SaveFile>& saveFile) {
    if (saveFile != PersistenceManager::Instance()->ActiveSaveFile() && !CampaignLoader::Exchange(saveFile))
        return;
    Panels::Instance()->MainMenuPanel()->GoToStorySelection();
}

// The newer version can go on from there.
bool KeepNewer(const Ref<SaveFile>& saveFile) {
    if (!saveFile->saveData.IsOfNewerVersion())
        return true;
    const FileResult result = Files::KeepCopy(saveFile->path, CampaignLoader::newerFolder);
    if (!result)
        TellNotLoaded("No copy of it can be kept: " + result.text);
    return static_cast<bool>(result);
}

void HideMenu() {
    if (!GameManager::Instance()->IsInMainMenu()) {
        Panels::Instance()->EscapeMenuPanel()->HideWithStory();
        return;
    }
    Panels::Instance()->MainMenuPanel()->Hide();
    Managers::Instance()->MainMenuCameraManager()->ChangeMainMenuCamera(
        MainMenuCameraManager::MainMenuCameraType::NewGame);
}

} // namespace

void CampaignLoader::Load(const Ref<SaveFile>& saveFile) {
    const int scene = saveFile->saveData.SceneToPlay();
    if (!IsKnown(scene)) {
        PlayerPrompt::Warn("This campaign can't be continued",
                           "It is in a story that this version of the game doesn't have.");
        return;
    }
    if (!KeepNewer(saveFile))
        return;
    if (scene == 0 && GameManager::Instance()->IsInMainMenu()) {
        OpenStorySelection(saveFile);
        return;
    }
    GameManager::Instance()->LoadScene(scene, [saveFile, scene] {
        MakeLive(saveFile);
        PersistenceManager::Instance()->goToStorySelectionOnLoad = scene == 0;
    });
    HideMenu(); // what lies open in this campaign closes with its scene, and not by the player
}

void CampaignLoader::LoadAfterWarning(const Ref<SaveFile>& saveFile) {
    const SaveData& save = saveFile->saveData;
    const auto question = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    question->severityType = ConfirmationPanel::SeverityType::Warning;
    question->titleData = "Warning!";
    question->subtitleData =
        save.IsOfNewerVersion()
            ? "\nThis save is of version " + SaveWords::Shown(save.version) +
                  ", which is newer than this game. What only that version knows is lost when you play on "
                  "here. The save as it is now stays in the folder \"" +
                  newerFolder + "\". Are you sure you want to load?"
            : "\nThis save file is outdated and your game experience may be negatively impacted. "
              "Are you sure you want to load?";
    question->buttonTextData_1 = "Back";
    question->buttonTextData_2 = "Continue";
    question->buttonAction_2 = [saveFile] { Load(saveFile); };
    Panels::Instance()->ConfirmationPanel()->Setup(question);
}

void CampaignLoader::SettleActiveSave() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const Ref<SaveFile> before = saves->ActiveSaveFile();
    if (!GameManager::Instance()->IsInMainMenu()) {
        if (!saves->DoesCampaignNameAlreadyExist(before->saveData.campaignName))
            before->Delete();
        return;
    }
    saves->RefreshActiveSaveFile();
    if (saves->ActiveSaveFile() == before)
        return;
    saves->SetupArticyDatabase();
    ReadRecords();
}

bool CampaignLoader::CanExchange() {
    return GameManager::Instance()->IsInMainMenu() && !Scenes::IsLoading() &&
           !Panels::Instance()->IsShowing<StorySelectionPanel>();
}

bool CampaignLoader::Exchange(const Ref<SaveFile>& saveFile) {
    if (!TryMakeLive(saveFile))
        return false;
    ReadRecords();
    return true;
}

void CampaignLoader::ReadRecords() {
    ArticyDataManager::Initialize(GameManager::mainMenuSceneName);
}
