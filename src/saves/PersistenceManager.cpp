#include "saves/PersistenceManager.h"

#include "core/GameManager.h"
#include "core/settings/BuildConfiguration.h"
#include "core/settings/LocalPlayerSettings.h"
#include "core/settings/VersionMismatchConfiguration.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/EnumName.h"
#include "narrative/records/flow/StoryPackData.h"
#include "online/accounts/AuthManager.h"
#include "online/cloud/CloudSaveSlots.h"
#include "online/cloud/UserDataObject.h"
#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"
#include "saves/Bookmark.h"
#include "saves/PrologueSettings.h"
#include "saves/SaveFileNotWritten.h"
#include "saves/SaveRetention.h"
#include "saves/StoryState.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/DateTimeFormats.h"
#include "util/EventsHelper.h"
#include "util/Log.h"
#include "util/Managers.h"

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

// What the file's name says that it holds, or nothing.
std::optional<SaveFileType> KindNamedBy(const std::string& path) {
    const std::string name = std::filesystem::path(path).stem().string();
    const std::size_t end = std::min(name.find('_'), name.size());
    for (const SaveFileType type : {SaveFileType::Autosave, SaveFileType::TurnSave, SaveFileType::ManualSave,
                                    SaveFileType::FinalSave, SaveFileType::Active})
        if (name.substr(0, end) == EnumName(type) && end < name.size() &&
            DateTimeFormats::Parse(name.substr(end + 1), DateTimeFormats::SaveFileDateTimeFormat))
            return type;
    return std::nullopt;
}

std::vector<int> NumbersIn(std::string_view version) {
    std::vector<int> numbers;
    for (const std::string_view part : Split(version, '.'))
        numbers.push_back(ParseNumber<int>(part).value_or(0));
    return numbers;
}

std::string CurrentStoryPack() {
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    return GameManager::Instance()->IsInMainMenu() || !storyPack ? "" : storyPack->nameInDatabase;
}

// The active save of whoever plays on from there.
SaveData ToPlay(const SaveData& save) {
    SaveData record = save;
    record.saveFileType = SaveFileType::Active;
    record.sceneBuildIndex = save.SceneToPlay();
    return record;
}

// Where the live game stands.
void NotePlace(SaveData& record) {
    record.currentStoryPack = CurrentStoryPack();
    record.turnNo = CurrentTurnNo();
    record.sceneBuildIndex = BuildConfiguration::Instance()->GetCurrentSceneIndex();
    record.lastModified = TimeText(Time::Local());
    record.version = Device::ApplicationVersion();
}

// The active save alone has what was played last if a save was stopped after writing it, or if all others of
// its campaign are gone. Where just the one that it follows is gone, the player has deleted that.
bool IsCopyMissing(const Ref<SaveFile>& active, const std::vector<Ref<SaveFile>>& saveFiles) {
    const SaveData& played = active->saveData;
    bool hasOthers = false, isFollowing = false;
    for (const Ref<SaveFile>& saveFile : saveFiles) {
        if (saveFile == active || saveFile->saveData.campaignName != played.campaignName)
            continue;
        if (saveFile->saveData.variables == played.variables)
            return false;
        hasOthers = true;
        isFollowing |= Bookmark::Follows(*saveFile);
    }
    return !played.campaignName.empty() && (isFollowing || !hasOthers);
}

std::shared_ptr<const DialogueDatabase> ReadStory(const std::vector<std::string>& paths) {
    return std::make_shared<const DialogueDatabase>(StoryReader::ReadFiles(paths));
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
    Files::DeleteLeftovers(Device::DataFolder());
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

void PersistenceManager::SetupArticyDatabase() {
    DialogueState::Reset();
    DialogueState::AddDatabase(currentDatabase);
    DialogueState::ResetKeepingDatabases();
    if (activeSaveFile)
        activeSaveFile->ApplyArticyData();
}

void PersistenceManager::AddEntityUpdate(std::string_view nameInDatabase, std::string_view fieldName,
                                         std::string_view fieldValue) {
    if (activeSaveFile)
        activeSaveFile->saveData.AddEntityUpdate(
            {std::string(nameInDatabase), std::string(fieldName), std::string(fieldValue)});
}

void PersistenceManager::SaveReading(EntityUpdate update) {
    reading.push_back(std::move(update));
    if (!writingReading.IsRunning())
        writingReading = WriteReading();
}

// A newspaper has many articles. What a part of the story has brought to read is saved with that part.
Sequence PersistenceManager::WriteReading() {
    co_await NextFrame();
    const std::vector<EntityUpdate> updates = std::exchange(reading, {});
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    if (HasActiveSaveFile() && (!flow || flow->IsAtRest()))
        activeSaveFile->SaveReading(updates);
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
    WriteUnwritten();
    saveLoadMethod = SaveLoadMethodFactory::CreateMethod(saveDataMethodType);
    ListSaveFiles();
    ChooseActiveSaveFile();
    if (!HasActiveSaveFile() || activeSaveFile->saveData.campaignName.empty())
        RefreshActiveSaveFile();
    if (unwritten) // the disk is still full: the campaign goes on from memory
        activeSaveFile->saveData = *unwritten;
    Bookmark::BelongTo(activeSaveFile->saveData.campaignName);
    interruptedCampaign.reset();
    TellDamaged();
    isInitialized = true;
}

void PersistenceManager::ListSaveFiles() {
    KnownSaves known;
    for (const Ref<SaveFile>& saveFile : std::exchange(allSaveFiles, {}))
        known.emplace(saveFile->path, saveFile);
    // Its record follows the game: what isn't saved yet is forgotten.
    if (activeSaveFile)
        known.erase(std::exchange(activeSaveFile, nullptr)->path);

    std::vector<std::string> paths;
    try {
        std::error_code error; // a link that leads nowhere is no file
        for (const auto& entry : std::filesystem::directory_iterator(Device::DataFolder()))
            if (entry.is_regular_file(error) &&
                entry.path().extension() == saveLoadMethod->GetFileExtension())
                paths.push_back(entry.path().string());
    } catch (const std::exception& failure) {
        Console::Error(failure.what());
    }
    std::sort(paths.begin(), paths.end());
    for (const std::string& path : paths)
        ListSaveFile(path, known);

    std::vector<std::string> mismatchedVersions;
    if (!versionMismatchConfiguration.IsEmpty())
        mismatchedVersions =
            Assets::Load<VersionMismatchConfiguration>(versionMismatchConfiguration)->mismatchedVersions;
    for (const Ref<SaveFile>& saveFile : allSaveFiles) {
        RepairTime(*saveFile);
        saveFile->saveData.isVersionMismatched =
            IsOfNewerVersion(saveFile->saveData) ||
            std::find(mismatchedVersions.begin(), mismatchedVersions.end(), saveFile->saveData.version) !=
                mismatchedVersions.end();
    }
    SaveRetention::SortNewestFirst(allSaveFiles);
}

// Only a file that has changed since the last listing is read.
void PersistenceManager::ListSaveFile(const std::string& path, const KnownSaves& known) {
    const auto earlier = known.find(path);
    if (earlier != known.end() && earlier->second->version.IsSame(FileVersion(path))) {
        allSaveFiles.push_back(earlier->second);
        return;
    }
    try {
        allSaveFiles.push_back(GetSaveFileFromPath(path));
    } catch (const SaveFileCorrupted& failure) {
        PutAside(path, failure);
    } catch (const std::exception& failure) {
        // It may be whole and only out of reach for now.
        Log::Error(failure.what());
    }
}

// A file that doesn't even have the name of a save is somebody else's.
void PersistenceManager::PutAside(const std::string& path, const SaveFileCorrupted& failure) {
    const std::optional<SaveFileType> kind = KindNamedBy(path);
    if (!kind)
        return;
    Log::Error("Save file corrupted or unreadable: " + path + ". " + failure.what());
    if (*kind == SaveFileType::Active)
        interruptedCampaign = failure.campaignName;
    if (const FileResult result = Files::PutAside(path); !result)
        Log::Error("It could not be put aside: " + result.text);
    else
        damagedFileNames.push_back(std::filesystem::path(path).filename().string());
}

void PersistenceManager::TellDamaged() {
    constexpr std::size_t mostNames = 5;
    std::string names;
    for (std::size_t i = 0; i < damagedFileNames.size() && i < mostNames; ++i)
        names += damagedFileNames[i] + "<br>";
    if (damagedFileNames.size() > mostNames)
        names += "and " + std::to_string(damagedFileNames.size() - mostNames) + " more<br>";
    if (!names.empty())
        PlayerPrompt::Warn(damagedFileNames.size() > 1 ? "Some saves are damaged" : "A save is damaged",
                           names + "Nothing was deleted: look into the folder \"damaged\".");
    damagedFileNames.clear();
}

void PersistenceManager::RepairTime(SaveFile& saveFile) {
    std::string& time = saveFile.saveData.lastModified;
    if (DateTimeFormats::Parse(time, DateTimeFormats::SaveFileDateTimeFormat))
        return;
    time = TimeText(Time::Local());
    saveFile.Save();
}

// The newest with a campaign: a blank one may have been written while that was out of reach.
void PersistenceManager::ChooseActiveSaveFile() {
    const auto rank = [](const Ref<SaveFile>& save) {
        if (save->saveData.campaignName.empty())
            return 2;
        return KindNamedBy(save->path) == SaveFileType::Active ? 0 : 1; // the other one is damaged, or a copy
    };
    std::vector<Ref<SaveFile>> candidates = allSaveFiles;
    std::erase_if(candidates,
                  [](const auto& save) { return save->saveData.saveFileType != SaveFileType::Active; });
    std::stable_sort(candidates.begin(), candidates.end(),
                     [rank](const auto& one, const auto& other) { return rank(one) < rank(other); });
    for (const Ref<SaveFile>& saveFile : candidates) {
        if (!activeSaveFile) {
            activeSaveFile = saveFile;
        } else if (saveFile->saveData.campaignName.empty()) {
            saveFile->Delete();
        } else {
            saveFile->saveData.saveFileType = SaveFileType::Autosave;
            saveFile->Save();
        }
    }
    if (!activeSaveFile || !IsCopyMissing(activeSaveFile, allSaveFiles))
        return;
    // Beside the others: it may also be the active one that is damaged.
    const std::string fileName = GetFileName(SaveFileType::Autosave);
    const Ref<SaveFile> copy =
        MakeShared<SaveFile>(GetFilePath(fileName), fileName, activeSaveFile->saveData);
    copy->saveData.saveFileType = SaveFileType::Autosave;
    if (!copy->Save())
        return;
    allSaveFiles.insert(allSaveFiles.begin(), copy);
    Bookmark::Follow(*copy);
}

// The newest: of an interrupted campaign, if there is one, else of all.
Ref<SaveFile> PersistenceManager::FindSaveToContinue() const {
    std::vector<Ref<SaveFile>> saves = allSaveFiles;
    SaveRetention::SortNewestFirst(saves);
    std::ranges::stable_partition(
        saves, [this](const auto& save) { return save->saveData.campaignName == interruptedCampaign; });
    return saves.empty() ? nullptr : saves.front();
}

void PersistenceManager::RefreshActiveSaveFile() {
    if (HasActiveSaveFile() && !DoesCampaignNameAlreadyExist(activeSaveFile->saveData.campaignName))
        std::exchange(activeSaveFile, nullptr)->Delete();
    if (HasActiveSaveFile())
        return;

    const Ref<SaveFile> source = FindSaveToContinue();
    if (source && !Bookmark::Follows(*source))
        Bookmark::GoTo(*source);
    SaveData record = source ? ToPlay(source->saveData) : SaveData();

    const std::string fileName = GetFileName(SaveFileType::Active);
    activeSaveFile = MakeShared<SaveFile>(GetFilePath(fileName), fileName, std::move(record));
    activeSaveFile->Save();
    activeSaveFile->Add();
}

void PersistenceManager::CleanupAllSaveFiles(const std::vector<Ref<SaveFile>>& replaced,
                                             const Ref<SaveFile>& successor) {
    for (const Ref<SaveFile>& saveFile : replaced) {
        CloudSaveSlots::Replace(saveFile, successor);
        saveFile->Delete();
    }
    Console::Information("Cleanup complete: " + std::to_string(replaced.size()) + " save files deleted");
}

void PersistenceManager::AddSaveFile(const Ref<SaveFile>& saveFile) {
    allSaveFiles.push_back(saveFile);
    CleanupAllSaveFiles(SaveRetention::GetFilesToCleanUp(allSaveFiles, saveFile), saveFile);
    CloudSaveSlots::FollowCampaign(saveFile);
    EventsHelper::InvokeWithExceptionHandling(onSaveFileAdded, saveFile);
}

void PersistenceManager::DeleteSaveFile(const Ref<SaveFile>& saveFile) {
    const SaveData& record = saveFile->saveData;
    if (unwritten && record.saveFileType == SaveFileType::Active &&
        record.campaignName == unwritten->campaignName)
        unwritten.reset(); // the player has deleted that campaign
    CloudSaveSlots::Replace(saveFile);
    std::erase(allSaveFiles, saveFile);
    EventsHelper::InvokeWithExceptionHandling(onSaveFileDeleted, saveFile);
}

void PersistenceManager::ForgetSaveFile(const Ref<SaveFile>& saveFile) {
    const Ref<SaveFile> kept = saveFile; // the list may hold the last handle
    std::erase(allSaveFiles, kept);
    EventsHelper::InvokeWithExceptionHandling(onSaveFileDeleted, kept);
}

Ref<SaveFile> PersistenceManager::GetSaveFileFromPath(const std::string& path) const {
    const FileVersion version(path); // first: what changes while it is read is read again
    const Ref<SaveFile> saveFile = MakeShared<SaveFile>(path, std::filesystem::path(path).filename().string(),
                                                        saveLoadMethod->LoadDataFromFile(path));
    saveFile->version = version;
    return saveFile;
}

bool PersistenceManager::IsOfNewerVersion(const SaveData& record) {
    return NumbersIn(record.version) > NumbersIn(Device::ApplicationVersion());
}

std::string PersistenceManager::GetFileName(SaveFileType saveFileType) const {
    const std::string kind = EnumName(saveFileType);
    for (LocalTime time = Time::Local();; time += std::chrono::seconds(1)) {
        const std::string name =
            kind + "_" + TimeText(time) + std::string(saveLoadMethod->GetFileExtension());
        if (!std::filesystem::exists(std::filesystem::symlink_status(GetFilePath(name))))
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
        saving = Save({.saveFileType = SaveFileType::Autosave,
                       .sceneBuildIndexOverride = sceneBuildIndexOverride,
                       .callback = std::move(callback)});
    } else if (callback) {
        callback();
    }
}

void PersistenceManager::AutosaveAtOnce() {
    if (!BuildConfiguration::DebugSettings().preventAutosave)
        Save({.saveFileType = SaveFileType::Autosave, .waitsForRest = false});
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
    saving = Save(std::move(request));
}

Sequence PersistenceManager::Save(SaveRequest request) {
    bool isTooLate = Scenes::IsLoading(); // the active save may already be the next scene's
    if (const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
        flow && request.waitsForRest) {
        co_await flow->Rest();
        isTooLate |= !flow || Scenes::IsLoading();
    }
    try {
        if (!isTooLate && UpdateActiveSaveFile(request.sceneBuildIndexOverride))
            Write(request);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
    }
    if (!request.callback)
        co_return;
    co_await NextFrame(); // it may build anew what was pressed
    request.callback();
}

bool PersistenceManager::UpdateActiveSaveFile(int sceneBuildIndexOverride) {
    if (!HasActiveSaveFile())
        return false;
    std::string variables = StoryState::CaptureVariables();
    if (variables.empty()) {
        // Even a story without variables has a text. Saving none would lose the campaign.
        Log::Error("The variables of the story can't be read, so the game isn't saved");
        PlayerPrompt::Warn("The game could not be saved", "Your earlier saves are kept.");
        return false;
    }
    SaveData& record = activeSaveFile->saveData;
    NotePlace(record);
    if (sceneBuildIndexOverride >= 0)
        record.sceneBuildIndex = sceneBuildIndexOverride;
    record.variables = std::move(variables);
    return true;
}

// The new save stands on the disk before anything that it replaces goes. At the end of a story the active one
// comes last: whoever is stopped before finds the story as it was before its epilogue.
void PersistenceManager::Write(const SaveRequest& request) {
    const bool isEndOfStory = request.saveFileType == SaveFileType::FinalSave;
    const Ref<SaveFile> made =
        isEndOfStory || activeSaveFile->Save() ? activeSaveFile->CopyTo(request.saveFileType) : nullptr;
    if (!made) {
        unwritten = activeSaveFile->saveData;
        return;
    }
    unwritten.reset();
    if (isEndOfStory) {
        activeSaveFile->saveData = ToPlay(made->saveData);
        activeSaveFile->Save();
    }
    if (!request.replaced)
        return;
    CloudSaveSlots::Replace(request.replaced, made);
    request.replaced->Delete();
}

// There may be room by now. The live record is no save: its variables and fields are of different moments. It
// stays as it is, for the player may come back to it.
void PersistenceManager::WriteUnwritten() {
    if (!unwritten)
        return;
    unwritten->notes = activeSaveFile->saveData.notes;
    const Ref<SaveFile> refused =
        MakeShared<SaveFile>(activeSaveFile->path, activeSaveFile->fileName, *unwritten);
    if (refused->Save() && refused->CopyTo(SaveFileType::Autosave))
        unwritten.reset();
}

void PersistenceManager::SaveActive() {
    if (activeSaveFile->Save())
        unwritten.reset();
}

// --- loading

void PersistenceManager::LoadSaveFile(const Ref<SaveFile>& saveFile) {
    if (IsSaveFileNull(saveFile)) {
        Log::Error("Loaded save file is null");
        return;
    }
    const bool isActive = saveFile->path == activeSaveFile->path;
    if (!isActive)
        KeepNotes(); // first: it may be the save that they belong to
    saveFile->ApplyArticyData();
    SaveData record = ToPlay(saveFile->saveData);
    record.lastModified = TimeText(Time::Local());
    record.version = Device::ApplicationVersion();
    if (!isActive) {
        ReplaceActiveSave(std::move(record));
        Bookmark::GoTo(*saveFile);
        return;
    }
    if (saveFile == activeSaveFile)
        WriteUnwritten();
    else
        unwritten.reset(); // the player goes back to before it
    activeSaveFile->saveData = std::move(record);
    activeSaveFile->Save();
}

// What was noted since the last save would go with the active one.
void PersistenceManager::KeepNotes() {
    const SaveData& left = activeSaveFile->saveData;
    for (const Ref<SaveFile>& saveFile : allSaveFiles)
        if (Bookmark::Follows(*saveFile) && saveFile->saveData.campaignName == left.campaignName) {
            saveFile->saveData.notes = left.notes;
            saveFile->SaveNotes();
        }
}

// A smaller record may still fit where the last one didn't, which would be lost with it.
void PersistenceManager::ReplaceActiveSave(SaveData record) {
    WriteUnwritten();
    if (unwritten)
        throw SaveFileNotWritten({FileProblem::NoSpace, "what was played last isn't saved yet"});
    saveLoadMethod->SaveDataToFile(activeSaveFile->path, record);
    activeSaveFile->saveData = std::move(record);
}

void PersistenceManager::CreateNewCampaign(const std::string& campaignName, const Callback& callback) {
    SaveData record;
    record.campaignName = campaignName;
    record.variables = StoryState::InitialVariables();
    NotePlace(record);
    KeepNotes();
    ReplaceActiveSave(std::move(record));
    Bookmark::Begin(campaignName);

    activeSaveFile->CopyTo(SaveFileType::Autosave);
    DialogueState::ResetKeepingDatabases();
    if (callback)
        callback();
}

void PersistenceManager::CreateCheckpoint() {
    const SaveData& record = activeSaveFile->saveData;
    checkpoint = {record.warSaveData, StoryState::CaptureVariables(), record.entityUpdates, CurrentTurnNo(),
                  record.saveFileName};
}

void PersistenceManager::LoadLastCheckpoint() {
    SaveData record = activeSaveFile->saveData;
    record.warSaveData = checkpoint.warSaveData;
    record.variables = checkpoint.variables;
    record.entityUpdates = checkpoint.entityUpdates;
    record.turnNo = checkpoint.turnNo;
    record.saveFileName = checkpoint.saveFileName;
    const Ref<SaveFile> takenBack =
        MakeShared<SaveFile>(activeSaveFile->path, activeSaveFile->fileName, std::move(record));
    // First: the newest autosave still has what is taken back, and the campaign would return with it from a
    // look at another one.
    const bool isWritten = static_cast<bool>(takenBack->CopyTo(SaveFileType::Autosave));
    LoadSaveFile(takenBack);
    if (!isWritten)
        unwritten = activeSaveFile->saveData;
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
