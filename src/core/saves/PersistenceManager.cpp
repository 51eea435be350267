#include "core/saves/PersistenceManager.h"

#include "core/flow/GameFlowManager.h"
#include "core/saves/PrologueSettings.h"
#include "core/saves/SaveRetention.h"
#include "core/saves/StoryState.h"
#include "core/settings/BuildConfiguration.h"
#include "core/settings/LocalPlayerSettings.h"
#include "core/settings/VersionMismatchConfiguration.h"
#include "core/startup/GameManager.h"
#include "core/startup/Managers.h"
#include "core/util/DateTimeFormats.h"
#include "core/util/EventsHelper.h"
#include "core/util/Log.h"
#include "core/util/Platform.h"
#include "core/util/PlayerPrompt.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/StoryPackData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "online/AuthManager.h"
#include "online/CloudSaveSlots.h"
#include "online/UserDataObject.h"
#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "ui/framework/Panels.h"
#include "ui/hud/JournalPanel.h"

#include <algorithm>
#include <filesystem>
#include <utility>

static const ComponentClass<PersistenceManager> registration("PersistenceManager");

template <>
struct EnumNames<SaveLoadMethodFactory::SaveLoadType> {
    using SaveLoadType = SaveLoadMethodFactory::SaveLoadType;
    static constexpr std::pair<const char*, SaveLoadType> names[] = {{"JSON", SaveLoadType::JSON},
                                                                     {"BINARY", SaveLoadType::BINARY}};
};

namespace {

std::string TimeText(LocalTime time) {
    return DateTimeFormats::Format(time, DateTimeFormats::SaveFileDateTimeFormat);
}

int CurrentTurnNo() {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    return GameManager::Instance()->IsInMainMenu() || !flow ? -1 : flow->CurrentTurnNo();
}

std::string CurrentStoryPack() {
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    return GameManager::Instance()->IsInMainMenu() || !storyPack ? "" : storyPack->nameInDatabase;
}

std::shared_ptr<const DialogueDatabase> ReadStory(const std::vector<std::string>& paths) {
    return std::make_shared<const DialogueDatabase>(
        StoryReader::ReadFiles(paths, [](std::string_view text, const StoryReader::IsVariable& isVariable) {
            return ArticyLuaHelper::ConvertExpression(text, isVariable);
        }));
}

} // namespace

void PersistenceManager::Describe(Description<PersistenceManager>& description) {
    description.Field("saveDataMethodType", &PersistenceManager::saveDataMethodType)
        .Field("databaseAssetReference", &PersistenceManager::databaseAssetReference)
        .Field("versionMismatchConfiguration", &PersistenceManager::versionMismatchConfiguration);
}

void PersistenceManager::OnCreated() {
    if (!SurviveIfFirst())
        return;
    saveLoadMethod = SaveLoadMethodFactory::CreateMethod(saveDataMethodType);
}

// --- the story's database

Task<bool> PersistenceManager::LoadDatabaseAsync() {
    if (currentDatabase) {
        Console::Information("Database is already loaded");
        co_return true;
    }
    if (databaseAssetReference.empty()) {
        Log::Error("Database asset reference is null");
        co_return false;
    }
    std::vector<std::string> paths;
    for (const std::string& asset : Assets::List(databaseAssetReference))
        if (asset.ends_with(".xml"))
            paths.push_back(*AssetFiles::Find(asset));
    if (paths.empty()) {
        Log::Error("Database is null");
        co_return false;
    }
    try {
        currentDatabase = ReadStory(paths);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        co_return false;
    }
    co_return true;
}

bool PersistenceManager::SetupArticyDatabase() {
    DialogueState::Reset();
    DialogueState::AddDatabase(currentDatabase);
    DialogueState::ResetKeepingDatabases();
    return !activeSaveFile || activeSaveFile->ApplyArticyData();
}

void PersistenceManager::AddEntityUpdate(std::string_view nameInDatabase, std::string_view fieldName,
                                         std::string_view fieldValue) {
    if (!activeSaveFile)
        return;
    std::vector<EntityUpdate>& updates = activeSaveFile->saveData.entityUpdates;
    const auto earlier = std::find_if(updates.begin(), updates.end(), [&](const EntityUpdate& update) {
        return update.nameInDatabase == nameInDatabase && update.fieldName == fieldName;
    });
    if (earlier != updates.end())
        updates.erase(earlier);
    updates.push_back({std::string(nameInDatabase), std::string(fieldName), std::string(fieldValue)});
}

void PersistenceManager::LoadDatabase(const Callback& callback) {
    const std::string path = Device::DataFolder() + "/Database/Velmarch 2.x.xml";
    if (!std::filesystem::exists(path))
        return;
    currentDatabase = ReadStory({path});
    callback();
}

// --- listing

void PersistenceManager::InitializeSaveFiles() {
    isInitialized = false;
    saveLoadMethod = SaveLoadMethodFactory::CreateMethod(saveDataMethodType);
    activeSaveFile = nullptr;
    allSaveFiles.clear();
    ListSaveFiles();
    activeSaveFile = SaveRetention::FindNewest(allSaveFiles, SaveFileType::Active);
    CleanupAllSaveFiles();
    RefreshActiveSaveFile();
    isInitialized = true;
}

void PersistenceManager::ListSaveFiles() {
    std::vector<std::string> paths;
    try {
        for (const auto& entry : std::filesystem::directory_iterator(Device::DataFolder()))
            if (entry.is_regular_file() && entry.path().extension() == saveLoadMethod->GetFileExtension())
                paths.push_back(entry.path().string());
    } catch (const std::exception& failure) {
        Console::Error(failure.what());
    }
    std::sort(paths.begin(), paths.end());
    for (const std::string& path : paths)
        ListSaveFile(path);

    std::vector<std::string> mismatchedVersions;
    if (!versionMismatchConfiguration.IsEmpty())
        mismatchedVersions =
            Assets::Load<VersionMismatchConfiguration>(versionMismatchConfiguration)->mismatchedVersions;
    for (const Ref<SaveFile>& saveFile : allSaveFiles) {
        RepairTime(*saveFile);
        saveFile->saveData.isVersionMismatched =
            std::find(mismatchedVersions.begin(), mismatchedVersions.end(), saveFile->saveData.version) !=
            mismatchedVersions.end();
    }
    SaveRetention::SortNewestFirst(allSaveFiles);
}

void PersistenceManager::ListSaveFile(const std::string& path) {
    try {
        allSaveFiles.push_back(GetSaveFileFromPath(path));
    } catch (const SaveFileCorrupted& failure) {
        Console::Error(failure.what());
        Log::Error("Save file corrupted or unreadable. Deleting file at path: " + path);
        Files::Delete(path);
    } catch (const std::exception& failure) {
        // It may be whole and only out of reach for now.
        Log::Error(failure.what());
    }
}

void PersistenceManager::RepairTime(SaveFile& saveFile) {
    std::string& time = saveFile.saveData.lastModified;
    if (DateTimeFormats::Parse(time, DateTimeFormats::SaveFileDateTimeFormat))
        return;
    time = TimeText(Time::Local());
    saveFile.Save();
}

// The active save belongs to a campaign that has other saves; where there is none, the newest campaign goes
// on.
void PersistenceManager::RefreshActiveSaveFile() {
    if (HasActiveSaveFile() && !DoesCampaignNameAlreadyExist(activeSaveFile->saveData.campaignName))
        std::exchange(activeSaveFile, nullptr)->Delete();
    if (HasActiveSaveFile())
        return;

    SaveData record;
    const auto findFirst = [this](SaveFileType type) {
        return std::find_if(allSaveFiles.begin(), allSaveFiles.end(), [type](const Ref<SaveFile>& saveFile) {
            return saveFile->saveData.saveFileType == type;
        });
    };
    auto source = findFirst(SaveFileType::Autosave);
    if (source == allSaveFiles.end())
        source = findFirst(SaveFileType::FinalSave);
    if (source != allSaveFiles.end())
        record = (*source)->saveData;
    record.saveFileType = SaveFileType::Active;

    const std::string fileName = GetFileName(SaveFileType::Active);
    activeSaveFile = MakeShared<SaveFile>(GetFilePath(fileName), fileName, std::move(record));
    AddSaveFile(activeSaveFile);
    activeSaveFile->Save();
}

void PersistenceManager::CleanupAllSaveFiles() {
    const std::vector<Ref<SaveFile>> replaced = SaveRetention::GetFilesToCleanUp(allSaveFiles);
    wasCloudSaveCleanedUp = false;
    for (const Ref<SaveFile>& saveFile : replaced) {
        if (CloudSaveSlots::IsSaveFileUploaded(saveFile)) {
            wasCloudSaveCleanedUp = true;
            CloudSaveSlots::Delete(saveFile);
        }
        saveFile->Delete();
    }
    Console::Information("Cleanup complete: " + std::to_string(replaced.size()) + " save files deleted");
}

void PersistenceManager::AddSaveFile(const Ref<SaveFile>& saveFile) {
    allSaveFiles.push_back(saveFile);
    CleanupAllSaveFiles();
    EventsHelper::InvokeWithExceptionHandling(onSaveFileAdded, saveFile);
}

void PersistenceManager::DeleteSaveFile(const Ref<SaveFile>& saveFile) {
    if (Platform::IsMobile() && CloudSaveSlots::IsSaveFileUploaded(saveFile))
        CloudSaveSlots::Delete(saveFile);
    std::erase(allSaveFiles, saveFile);
    EventsHelper::InvokeWithExceptionHandling(onSaveFileDeleted, saveFile);
}

Ref<SaveFile> PersistenceManager::GetSaveFileFromPath(const std::string& path) const {
    return MakeShared<SaveFile>(path, std::filesystem::path(path).filename().string(),
                                saveLoadMethod->LoadDataFromFile(path));
}

std::string PersistenceManager::GetFileName(SaveFileType saveFileType) const {
    static constexpr const char* names[] = {"Autosave", "", "TurnSave", "ManualSave", "FinalSave", "Active"};
    const std::string kind = names[static_cast<int>(saveFileType)];
    for (LocalTime time = Time::Local();; time += std::chrono::seconds(1)) {
        const std::string name =
            kind + "_" + TimeText(time) + std::string(saveLoadMethod->GetFileExtension());
        if (!std::filesystem::exists(GetFilePath(name)))
            return name;
    }
}

std::string PersistenceManager::GetFilePath(const std::string& fileName) const {
    const bool isSaveName = fileName.ends_with(".json") || fileName.ends_with(".bin");
    if (!isSaveName || fileName.starts_with('.') || fileName.find_first_of("/\\:") != std::string::npos ||
        fileName.find('\0') != std::string::npos) {
        Log::Error("Expected the name of a save file, found \"" + fileName + "\"");
        return "";
    }
    return Device::DataFolder() + "/" + fileName;
}

bool PersistenceManager::DoesCampaignNameAlreadyExist(std::string_view campaignName) const {
    return std::any_of(allSaveFiles.begin(), allSaveFiles.end(), [campaignName](const auto& saveFile) {
        return saveFile->saveData.saveFileType != SaveFileType::Active &&
               saveFile->saveData.campaignName == campaignName;
    });
}

// --- saving

void PersistenceManager::Autosave(Callback callback) {
    AutosaveWithSceneBuildIndexOverride(-1, std::move(callback));
}

void PersistenceManager::AutosaveWithSceneBuildIndexOverride(int sceneBuildIndexOverride, Callback callback) {
    if (!BuildConfiguration::DebugSettings().preventAutosave) {
        Save({.saveFileType = SaveFileType::Autosave,
              .sceneBuildIndexOverride = sceneBuildIndexOverride,
              .callback = std::move(callback)});
    } else if (callback) {
        callback();
    }
}

void PersistenceManager::TurnSave(Callback callback) {
    SaveNamed("Turn " + std::to_string(CurrentTurnNo()),
              {.saveFileType = SaveFileType::TurnSave, .callback = std::move(callback)});
}

void PersistenceManager::FinalSave(Callback callback) {
    SaveNamed("Final", {.saveFileType = SaveFileType::FinalSave, .callback = std::move(callback)});
}

void PersistenceManager::ManualSave(const std::string& customSaveName, Callback callback) {
    SaveNamed(customSaveName, {.saveFileType = SaveFileType::ManualSave, .callback = std::move(callback)});
}

void PersistenceManager::OverwriteManualSave(const Ref<SaveFile>& saveFile, const std::string& customSaveName,
                                             Callback callback) {
    SaveNamed(
        customSaveName,
        {.saveFileType = SaveFileType::ManualSave, .replaced = saveFile, .callback = std::move(callback)});
}

// The name stays on the active save, so later autosaves carry it.
void PersistenceManager::SaveNamed(const std::string& saveFileName, SaveRequest request) {
    if (HasActiveSaveFile())
        activeSaveFile->saveData.saveFileName = saveFileName;
    Save(std::move(request));
}

Sequence PersistenceManager::Save(SaveRequest request) {
    std::string variables = HasActiveSaveFile() ? StoryState::CaptureVariables() : "";
    co_await NextFrame();
    try {
        if (UpdateActiveSaveFile(std::move(variables), request.sceneBuildIndexOverride))
            WriteCopy(request);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
    }
    if (request.callback)
        request.callback();
}

bool PersistenceManager::UpdateActiveSaveFile(std::string variables, int sceneBuildIndexOverride) {
    if (!HasActiveSaveFile())
        return false;
    if (variables.empty()) {
        // Even a story without variables has a text. Saving none would lose the campaign.
        Log::Error("The variables of the story can't be read, so the game isn't saved");
        PlayerPrompt::Warn("The game could not be saved", "Your earlier saves are kept.");
        return false;
    }
    SaveData& record = activeSaveFile->saveData;
    record.currentStoryPack = CurrentStoryPack();
    record.turnNo = CurrentTurnNo();
    record.sceneBuildIndex = sceneBuildIndexOverride >= 0
                                 ? sceneBuildIndexOverride
                                 : BuildConfiguration::Instance()->GetCurrentSceneIndex();
    record.lastModified = TimeText(Time::Local());
    record.version = Device::ApplicationVersion();
    record.variables = std::move(variables);
    if (Panels::Instance() && Panels::Instance()->JournalPanel())
        record.notes = Panels::Instance()->JournalPanel()->GetNotesText();
    return activeSaveFile->Save();
}

// The new save stands on the disk before anything that it replaces goes.
void PersistenceManager::WriteCopy(const SaveRequest& request) {
    const bool wasReplacedUploaded =
        request.replaced && Platform::IsMobile() && CloudSaveSlots::IsSaveFileUploaded(request.replaced);
    const Ref<SaveFile> made = activeSaveFile->CopyTo(request.saveFileType);
    if (!made)
        return;
    if (request.replaced)
        request.replaced->Delete();
    if (wasReplacedUploaded || (wasCloudSaveCleanedUp && Platform::IsMobile()))
        CloudSaveSlots::Upload(made);
}

// --- loading

void PersistenceManager::LoadSaveFile(const Ref<SaveFile>& saveFile) {
    if (IsSaveFileNull(saveFile)) {
        Log::Error("Loaded save file is null");
        return;
    }
    if (!saveFile->ApplyArticyData()) {
        TellUnreadable();
        throw std::runtime_error("The save " + saveFile->fileName + " can't be loaded");
    }
    SaveData record = saveFile->saveData;
    record.saveFileType = SaveFileType::Active;
    record.lastModified = TimeText(Time::Local());
    record.version = Device::ApplicationVersion();
    activeSaveFile->saveData = std::move(record);
    activeSaveFile->Save();
}

void PersistenceManager::TellUnreadable() {
    PlayerPrompt::Warn("This save can't be read", "Its state of the story is damaged. Nothing was changed.");
}

void PersistenceManager::CreateNewCampaign(const std::string& campaignName, const Callback& callback) {
    activeSaveFile->saveData = SaveData();
    activeSaveFile->saveData.campaignName = campaignName;
    DialogueState::ResetKeepingDatabases();
    Autosave();
    if (callback)
        callback();
}

void PersistenceManager::CreateCheckpoint() {
    const SaveData& record = activeSaveFile->saveData;
    checkpoint = {record.warSaveData, record.variables, record.entityUpdates};
}

void PersistenceManager::LoadLastCheckpoint() {
    SaveData record = activeSaveFile->saveData;
    record.warSaveData = checkpoint.warSaveData;
    record.variables = checkpoint.variables;
    record.entityUpdates = checkpoint.entityUpdates;
    LoadSaveFile(MakeShared<SaveFile>(activeSaveFile->path, activeSaveFile->fileName, std::move(record)));
}

void PersistenceManager::SetWarSaveData(const WarSaveData& warSaveData) {
    activeSaveFile->saveData.warSaveData = warSaveData;
}

// --- what the device remembers beside the saves

void PersistenceManager::ResetProloguePlayerPrefs() {
    for (const char* key : PrologueSettings::all)
        LocalPlayerSettings::DeleteKey(key);
    LocalPlayerSettings::Save();
}

bool PersistenceManager::IsStoryPackFinishedOnceBefore(const Ref<StoryPackData>& storyPackData) {
    if (!storyPackData)
        return false;
    const bool isKastmoor = storyPackData->IsKastmoor();
    const bool isVexla = storyPackData->IsVexla();
    ProfileData& profile = UserDataObject::Profile();
    if (AuthManager::IsSignedIn() && ((isKastmoor && profile.IsKastmoorOrriskModeUnlocked()) ||
                                      (isVexla && profile.IsVexlaOrriskModeUnlocked())))
        return true;

    const char* key = isKastmoor ? "IsMainStoryPackFinished" : isVexla ? "IsVexlaStoryPackFinished" : "";
    const int sceneBuildIndex = isKastmoor || isVexla ? storyPackData->SceneBuildIndex() : 0;
    if (LocalPlayerSettings::HasKey(key))
        return true;
    const bool hasFinalSave =
        std::any_of(allSaveFiles.begin(), allSaveFiles.end(), [&](const auto& saveFile) {
            return saveFile->saveData.saveFileType == SaveFileType::FinalSave &&
                   saveFile->saveData.sceneBuildIndex == sceneBuildIndex;
        });
    if (!hasFinalSave)
        return false;
    LocalPlayerSettings::SetInt(key, 0);
    LocalPlayerSettings::Save();
    if (AuthManager::IsSignedIn() && isKastmoor)
        profile.SetIsKastmoorOrriskModeUnlocked(true);
    if (AuthManager::IsSignedIn() && isVexla)
        profile.SetIsVexlaOrriskModeUnlocked(true);
    return true;
}
