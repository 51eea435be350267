#pragma once

#include "narrative/StoryDatabase.h"
#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Task.h"
#include "saves/Checkpoint.h"
#include "saves/SaveFile.h"
#include "saves/SaveList.h"
#include "saves/SaveLoadMethodFactory.h"
#include "util/Singleton.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class SaveWriter;

// The campaigns on this device, for all who want something of them.
//
// One save, the active one, follows the campaign that is being played; all others are copies of it. What the
// player does in between stands in the dialogue runtime until the next save brings the active one up to date.
//
// How a save is taken stands in SaveWriter, what lies on the disk in SaveList.
class PersistenceManager : public Singleton<PersistenceManager> {
public:
    using Callback = std::function<void()>;

    static void Describe(Description<PersistenceManager>& description);

    // --- the story's database

    // Once a run; false when there is none to play.
    Task<bool> LoadDatabaseAsync();
    // Gives the dialogue runtime the database and the active save's state of the story.
    void SetupArticyDatabase();
    // For development: reads the story from a file in the data folder instead.
    void LoadDatabase(const Callback& callback);
    // Notes a changed field in the active save.
    void AddEntityUpdate(std::string_view nameInDatabase, std::string_view fieldName,
                         std::string_view fieldValue);
    // In addition, for one that only tells what the player has read or looked at: writes it to the disk
    // without waiting for the next save.
    void SaveReading(EntityUpdate update);

    // --- the saves

    // Lists what lies on the disk. Nothing is deleted there but a save without a campaign, and what a stopped
    // save was to replace: a file that can't be read is put aside, and the player told.
    void InitializeSaveFiles();
    // Once the player has deleted saves. The active save belongs to a campaign that has others; where there
    // is none, another campaign goes on.
    void RefreshActiveSaveFile();
    // After a listing the newest come first.
    const std::vector<Ref<SaveFile>>& AllSaveFiles() const { return saves.All(); }
    const Ref<SaveFile>& ActiveSaveFile() const { return activeSaveFile; }
    bool HasActiveSaveFile() const { return !IsSaveFileNull(activeSaveFile); }
    static bool IsSaveFileNull(const Ref<SaveFile>& saveFile) { return !saveFile || saveFile->path.empty(); }
    bool DoesCampaignNameAlreadyExist(std::string_view campaignName) const {
        return saves.HasCampaign(campaignName);
    }
    const SaveFolder& Folder() const { return *folder; }

    // These change the list, and tell all who listen. SaveFile::Add and Delete call them, and change the
    // disk. A new save drops those that it replaces.
    void AddSaveFile(const Ref<SaveFile>& saveFile);
    void DeleteSaveFile(const Ref<SaveFile>& saveFile, const Ref<SaveFile>& successor = {});
    // Takes it off the list alone: its copy in the cloud has replaced the file.
    void ForgetSaveFile(const Ref<SaveFile>& saveFile);

    static Event<const Ref<SaveFile>&>& OnSaveFileAdded();
    static Event<const Ref<SaveFile>&>& OnSaveFileDeleted();
    // The first one is about to be deleted. The second one takes its place, if there is one.
    static Event<const Ref<SaveFile>&, const Ref<SaveFile>&>& OnSaveFileReplaced();

    // --- saving

    // A save is taken when the story is at rest. The callback runs once it is done, also when it has failed:
    // callers give the input back in it.
    void Autosave(Callback callback = {});
    void AutosaveWithSceneBuildIndexOverride(int sceneBuildIndexOverride, Callback callback = {});
    // In the middle of a part, for whoever can go on from there.
    void AutosaveAtOnce();
    void TurnSave(Callback callback = {});
    // The story is over: the campaign then goes on with the choice of the next one.
    void FinalSave(Callback callback = {});
    void ManualSave(const std::string& customSaveName, Callback callback = {});
    void OverwriteManualSave(const Ref<SaveFile>& saveFile, const std::string& customSaveName,
                             Callback callback = {});
    // As the active save's record stands, which is how the next scene finds it.
    void SaveActive();
    bool IsSaving() const;

    // --- from one campaign, or moment of it, to another

    // Makes a save the live game; the scene stays. Fails with SaveFileNotWritten where that save isn't the
    // active one: then the campaign before goes on.
    void LoadSaveFile(const Ref<SaveFile>& saveFile);
    // Fails with SaveFileNotWritten: then the campaign before goes on. Campaigns are told apart by their
    // names: a second one of the same name gets a number.
    void CreateNewCampaign(const std::string& campaignName, const Callback& callback = {});
    // Another device has sent one of that name.
    void RenameCampaign(const std::string& campaignName);

    // All but the player's notes, which stay as they are.
    void CreateCheckpoint() { checkpoint.Take(activeSaveFile->saveData); }
    void ClearCheckpoint() { checkpoint.Clear(); }
    bool HasCheckpoint() const { return checkpoint.IsTaken(); }
    // Also as the newest autosave: what was taken back stays so.
    void LoadLastCheckpoint();

    void SetWarSaveData(const WarSaveData& warSaveData) {
        activeSaveFile->saveData.warSaveData = warSaveData;
    }
    void ResetProloguePlayerPrefs();

    // Requests that outlive a change of scene. The main menu clears them.
    bool goToStorySelectionOnLoad = false;
    bool skipSplashScreen = false;

protected:
    void OnCreated() override;

private:
    void SaveNamed(const std::string& saveFileName, SaveFileType saveFileType, Callback callback,
                   const Ref<SaveFile>& replaced = {});
    void CompleteSave();
    void KeepNotes();
    void ReplaceActiveSave(SaveData record);

    StoryDatabase database;
    std::optional<SaveFolder> folder;
    SaveList saves;
    Ref<SaveFile> activeSaveFile;
    Ref<SaveWriter> writer;
    Checkpoint checkpoint;

    SaveLoadMethodFactory::SaveLoadType saveDataMethodType = SaveLoadMethodFactory::SaveLoadType::JSON;
    std::string databaseAssetReference; // the folder of the story
    AssetPath versionMismatchConfiguration;
};
