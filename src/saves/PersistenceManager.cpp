#include "saves/PersistenceManager.h"

#include "core/settings/BuildConfiguration.h"
#include "core/settings/LocalPlayerSettings.h"
#include "core/settings/VersionMismatchConfiguration.h"
#include "platform/assets/Assets.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "saves/Bookmark.h"
#include "saves/PrologueSettings.h"
#include "saves/SaveFileNotWritten.h"
#include "saves/SaveRetention.h"
#include "saves/SaveWriter.h"
#include "saves/StoryState.h"
#include "util/EventsHelper.h"
#include "util/Log.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PersistenceManager> registration;

void PersistenceManager::Describe(Description<PersistenceManager>& description) {
    description.Fields<&PersistenceManager::saveDataMethodType, &PersistenceManager::databaseAssetReference,
                       &PersistenceManager::versionMismatchConfiguration>();
}

void PersistenceManager::OnCreated() {
    if (!SurviveIfFirst())
        return;
    folder.emplace(saveDataMethodType);
    writer = &Object().Add<SaveWriter>();
    Files::DeleteLeftovers(Device::DataFolder());
}

Event<const Ref<SaveFile>&>& PersistenceManager::OnSaveFileAdded() {
    static Event<const Ref<SaveFile>&> onSaveFileAdded;
    return onSaveFileAdded;
}
Event<const Ref<SaveFile>&>& PersistenceManager::OnSaveFileDeleted() {
    static Event<const Ref<SaveFile>&> onSaveFileDeleted;
    return onSaveFileDeleted;
}
Event<const Ref<SaveFile>&, const Ref<SaveFile>&>& PersistenceManager::OnSaveFileReplaced() {
    static Event<const Ref<SaveFile>&, const Ref<SaveFile>&> onSaveFileReplaced;
    return onSaveFileReplaced;
}

// --- the story's database

Task<bool> PersistenceManager::LoadDatabaseAsync() {
    co_return database.Read(databaseAssetReference);
}

void PersistenceManager::SetupArticyDatabase() {
    database.HandOver();
    if (activeSaveFile)
        activeSaveFile->ApplyArticyData();
}

void PersistenceManager::LoadDatabase(const Callback& callback) {
    if (database.ReadExport())
        callback();
}

void PersistenceManager::AddEntityUpdate(std::string_view nameInDatabase, std::string_view fieldName,
                                         std::string_view fieldValue) {
    if (activeSaveFile)
        activeSaveFile->saveData.AddEntityUpdate(
            {std::string(nameInDatabase), std::string(fieldName), std::string(fieldValue)});
}

void PersistenceManager::SaveReading(EntityUpdate update) {
    writer->SaveReading(std::move(update));
}

// --- the saves

void PersistenceManager::InitializeSaveFiles() {
    writer->WriteRefused();
    std::vector<std::string> mismatchedVersions;
    if (!versionMismatchConfiguration.IsEmpty())
        mismatchedVersions =
            Assets::Load<VersionMismatchConfiguration>(versionMismatchConfiguration)->mismatchedVersions;
    saves.Read(*folder, std::exchange(activeSaveFile, nullptr), mismatchedVersions);
    activeSaveFile = saves.ChooseActive();
    if (activeSaveFile)
        CompleteSave();
    if (!HasActiveSaveFile() || activeSaveFile->saveData.campaignName.empty())
        RefreshActiveSaveFile();
    if (writer->Refused()) // the disk is still full: the campaign goes on from memory
        activeSaveFile->saveData = writer->Refused()->ToPlay();
    Bookmark::BelongTo(activeSaveFile->saveData.campaignName);
    saves.TellDamaged();
}

// Does the rest of a save that was stopped. Nor has anybody deleted a campaign that has only its active save.
void PersistenceManager::CompleteSave() {
    const std::string& campaignName = activeSaveFile->saveData.campaignName;
    const std::string begun = Bookmark::Begun();
    const auto place = [&begun](const Ref<SaveFile>& save) { return begun.find(save->fileName); };
    const Ref<SaveFile> latest = *std::ranges::min_element(saves.All(), {}, place);
    if (place(latest) != std::string::npos && latest->saveData.campaignName == campaignName)
        activeSaveFile->Follow(latest);
    if (!campaignName.empty() && !saves.HasCampaign(campaignName))
        activeSaveFile->CopyTo(SaveFileType::Autosave);
}

void PersistenceManager::RefreshActiveSaveFile() {
    if (HasActiveSaveFile() && !saves.HasCampaign(activeSaveFile->saveData.campaignName))
        std::exchange(activeSaveFile, nullptr)->Delete();
    if (HasActiveSaveFile())
        return;

    const Ref<SaveFile> source = saves.FindToContinue();
    if (source && !Bookmark::Follows(*source))
        Bookmark::GoTo(*source);
    activeSaveFile = folder->Make(source ? source->saveData.ToPlay() : SaveData());
    activeSaveFile->Save();
    activeSaveFile->Add();
}

void PersistenceManager::AddSaveFile(const Ref<SaveFile>& saveFile) {
    saves.Remove(saveFile); // one that was stopped is listed already
    saves.Add(saveFile);
    const std::vector<Ref<SaveFile>> replaced = SaveRetention::GetFilesToCleanUp(saves.All(), saveFile);
    for (const Ref<SaveFile>& earlier : replaced)
        earlier->Delete(saveFile);
    Console::Information("Cleanup complete: " + std::to_string(replaced.size()) + " save files deleted");
    EventsHelper::InvokeWithExceptionHandling(OnSaveFileAdded(), saveFile);
}

void PersistenceManager::DeleteSaveFile(const Ref<SaveFile>& saveFile, const Ref<SaveFile>& successor) {
    const SaveData& record = saveFile->saveData;
    if (writer->Refused() && record.saveFileType == SaveFileType::Active &&
        record.campaignName == writer->Refused()->campaignName)
        writer->ForgetRefused(); // the player has deleted that campaign
    EventsHelper::InvokeWithExceptionHandling(OnSaveFileReplaced(), saveFile, successor);
    ForgetSaveFile(saveFile);
}

void PersistenceManager::ForgetSaveFile(const Ref<SaveFile>& saveFile) {
    const Ref<SaveFile> kept = saveFile; // the list may hold the last handle
    saves.Remove(kept);
    EventsHelper::InvokeWithExceptionHandling(OnSaveFileDeleted(), kept);
}

// --- saving

void PersistenceManager::Autosave(Callback callback) {
    AutosaveWithSceneBuildIndexOverride(-1, std::move(callback));
}

void PersistenceManager::AutosaveWithSceneBuildIndexOverride(int sceneBuildIndexOverride, Callback callback) {
    if (!BuildConfiguration::DebugSettings().preventAutosave)
        writer->Save({.saveFileType = SaveFileType::Autosave,
                      .sceneBuildIndexOverride = sceneBuildIndexOverride,
                      .callback = std::move(callback)});
    else if (callback)
        callback();
}

void PersistenceManager::AutosaveAtOnce() {
    if (!BuildConfiguration::DebugSettings().preventAutosave)
        writer->Save({.saveFileType = SaveFileType::Autosave, .waitsForRest = false});
}

void PersistenceManager::TurnSave(Callback callback) {
    SaveNamed("Turn " + std::to_string(StoryState::TurnNo()), SaveFileType::TurnSave, std::move(callback));
}

void PersistenceManager::FinalSave(Callback callback) {
    SaveNamed("Final", SaveFileType::FinalSave, std::move(callback));
}

void PersistenceManager::ManualSave(const std::string& customSaveName, Callback callback) {
    SaveNamed(customSaveName, SaveFileType::ManualSave, std::move(callback));
}

void PersistenceManager::OverwriteManualSave(const Ref<SaveFile>& saveFile, const std::string& customSaveName,
                                             Callback callback) {
    SaveNamed(customSaveName, SaveFileType::ManualSave, std::move(callback), saveFile);
}

// The name stays on the active save, so later autosaves carry it.
void PersistenceManager::SaveNamed(const std::string& saveFileName, SaveFileType saveFileType,
                                   Callback callback, const Ref<SaveFile>& replaced) {
    if (HasActiveSaveFile())
        activeSaveFile->saveData.saveFileName = saveFileName;
    writer->Save({.saveFileType = saveFileType, .replaced = replaced, .callback = std::move(callback)});
}

void PersistenceManager::SaveActive() {
    writer->WriteRefused();
    if (activeSaveFile->Save())
        Bookmark::SetBegun("");
}

bool PersistenceManager::IsSaving() const {
    return writer->IsSaving();
}

// --- from one campaign, or moment of it, to another

void PersistenceManager::LoadSaveFile(const Ref<SaveFile>& saveFile) {
    if (IsSaveFileNull(saveFile)) {
        Log::Error("Loaded save file is null");
        return;
    }
    const bool isActive = saveFile->path == activeSaveFile->path;
    if (!isActive)
        KeepNotes(); // first: it may be the save that they belong to
    saveFile->ApplyArticyData();
    SaveData record = saveFile->saveData.ToPlay();
    record.version = Device::ApplicationVersion();
    record.TakePresentTime();
    if (!isActive) {
        ReplaceActiveSave(std::move(record));
        Bookmark::GoTo(*saveFile);
        return;
    }
    writer->WriteRefused();
    activeSaveFile->saveData = std::move(record);
    activeSaveFile->Save();
}

// What was noted since the last save would go with the active one.
void PersistenceManager::KeepNotes() {
    const SaveData& left = activeSaveFile->saveData;
    for (const Ref<SaveFile>& saveFile : saves.All())
        if (Bookmark::Follows(*saveFile) && saveFile->saveData.campaignName == left.campaignName) {
            saveFile->saveData.notes = left.notes;
            saveFile->SaveNotes();
        }
}

// While the last save waits for room on a full disk it exists only in memory, so nothing may take its place.
void PersistenceManager::ReplaceActiveSave(SaveData record) {
    writer->WriteRefused();
    if (writer->Refused())
        throw SaveFileNotWritten({FileProblem::NoSpace, "what was played last isn't saved yet"});
    folder->Form().SaveDataToFile(activeSaveFile->path, record);
    activeSaveFile->saveData = std::move(record);
}

void PersistenceManager::CreateNewCampaign(const std::string& campaignName, const Callback& callback) {
    SaveData record;
    record.campaignName = saves.FreeName(campaignName);
    record.variables = StoryState::InitialVariables();
    StoryState::NotePlace(record);
    KeepNotes();
    Bookmark::Begin(record.campaignName);
    ReplaceActiveSave(std::move(record));
    Bookmark::BelongTo(activeSaveFile->saveData.campaignName);

    activeSaveFile->CopyTo(SaveFileType::Autosave);
    DialogueState::ResetKeepingDatabases();
    if (callback)
        callback();
}

void PersistenceManager::RenameCampaign(const std::string& campaignName) {
    const std::string name = saves.FreeName(campaignName);
    Bookmark::Rename(campaignName, name);
    for (const Ref<SaveFile>& saveFile : saves.All())
        if (saveFile->saveData.campaignName == campaignName)
            saveFile->SaveCampaignName(name);
}

void PersistenceManager::LoadLastCheckpoint() {
    activeSaveFile->saveData = checkpoint.Restore(activeSaveFile->saveData);
    activeSaveFile->ApplyArticyData();
    writer->Write({.saveFileType = SaveFileType::Autosave});
}

void PersistenceManager::ResetProloguePlayerPrefs() {
    for (const char* key : PrologueSettings::all)
        LocalPlayerSettings::DeleteKey(key);
    LocalPlayerSettings::Save();
}
