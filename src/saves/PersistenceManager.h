#pragma once

#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/scene/Task.h"
#include "saves/Checkpoint.h"
#include "saves/SaveFile.h"
#include "saves/SaveLoadMethodFactory.h"
#include "util/Singleton.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class DialogueDatabase;
class StoryPackData;

// The campaigns on this device.
//
// One save, the active one, follows the campaign that is being played; all others are copies of it. What the
// player does in between stands in the dialogue runtime until the next save brings the active one up to date.
class PersistenceManager : public Singleton<PersistenceManager> {
public:
    using Callback = std::function<void()>;

    static void Describe(Description<PersistenceManager>& description);

    // --- the story's database

    // Once a run; false when there is none to play.
    Task<bool> LoadDatabaseAsync();
    // Gives the dialogue runtime the database and the active save's state of the story.
    void SetupArticyDatabase();
    // Notes a changed field in the active save.
    void AddEntityUpdate(std::string_view nameInDatabase, std::string_view fieldName,
                         std::string_view fieldValue);
    // A change that only tells what the player has read or looked at: it doesn't wait for the next save.
    void SaveReading(EntityUpdate update);
    // For development: reads the story from a file in the data folder instead.
    void LoadDatabase(const Callback& callback);

    // --- the saves

    // Lists what lies on the disk. Nothing is deleted there but a save without a campaign: a file that can't
    // be read is put aside, and the player told.
    void InitializeSaveFiles();
    // Once the player has deleted saves. The active save belongs to a campaign that has others; where there
    // is none, another campaign goes on.
    void RefreshActiveSaveFile();
    bool IsInitialized() const { return isInitialized; }
    // After a listing the newest come first.
    const std::vector<Ref<SaveFile>>& AllSaveFiles() const { return allSaveFiles; }
    const Ref<SaveFile>& ActiveSaveFile() const { return activeSaveFile; }
    bool HasActiveSaveFile() const { return !IsSaveFileNull(activeSaveFile); }
    static bool IsSaveFileNull(const Ref<SaveFile>& saveFile) { return !saveFile || saveFile->path.empty(); }
    bool DoesCampaignNameAlreadyExist(std::string_view campaignName) const;
    bool IsStoryPackFinishedOnceBefore(const Ref<StoryPackData>& storyPackData);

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
    bool IsSaving() const { return saving.IsRunning(); }

    // Makes a save the live game; the scene stays. Fails with SaveFileNotWritten where that save isn't the
    // active one: then the campaign before goes on.
    void LoadSaveFile(const Ref<SaveFile>& saveFile);
    // Fails with SaveFileNotWritten: then the campaign before goes on.
    void CreateNewCampaign(const std::string& campaignName, const Callback& callback = {});

    // Drops the saves that this one replaces.
    void AddSaveFile(const Ref<SaveFile>& saveFile);
    void DeleteSaveFile(const Ref<SaveFile>& saveFile);
    // Takes it off the list alone: its copy in the cloud has replaced the file.
    void ForgetSaveFile(const Ref<SaveFile>& saveFile);
    // Fails where the file can't be read, as SaveLoadMethod tells.
    Ref<SaveFile> GetSaveFileFromPath(const std::string& path) const;
    // A name that no save has yet.
    std::string GetFileName(SaveFileType saveFileType) const;
    // Empty, with a line in the log, for anything but the bare name of a save.
    std::string GetFilePath(const std::string& fileName) const;
    const SaveLoadMethod& GetSaveLoadMethod() const { return *saveLoadMethod; }
    // Its next save loses what only that version knows.
    static bool IsOfNewerVersion(const SaveData& record);

    // --- the state to return to

    // All but the player's notes, which stay as they are.
    void CreateCheckpoint();
    void ClearCheckpoint() { checkpoint = {}; }
    bool HasCheckpoint() const { return !checkpoint.variables.empty(); }
    // Also as the newest autosave: what was taken back stays so.
    void LoadLastCheckpoint();

    void SetWarSaveData(const WarSaveData& warSaveData);
    void ResetProloguePlayerPrefs();

    // An owner with its method, or an owner with a function.
    template <typename... Listener>
    void RegisterToOnSaveFileAdded(Listener... listener) {
        onSaveFileAdded.Add(listener...);
    }
    template <typename... Listener>
    void RegisterToOnSaveFileDeleted(Listener... listener) {
        onSaveFileDeleted.Add(listener...);
    }

    // Requests that outlive a change of scene. The main menu clears them.
    bool goToStorySelectionOnLoad = false;
    bool skipSplashScreen = false;

protected:
    void OnCreated() override;
    void OnApplicationQuit() override { WriteUnwritten(); }
    // A phone may end the game while it is in the background, and tells nobody.
    void OnApplicationPause(bool isPaused) override {
        if (isPaused)
            WriteUnwritten();
    }

private:
    // What a save operation is to do once the active save is up to date.
    struct SaveRequest {
        SaveFileType saveFileType;
        int sceneBuildIndexOverride = -1;
        bool waitsForRest = true;
        Ref<SaveFile> replaced = {};
        Callback callback = {};
    };

    using KnownSaves = std::unordered_map<std::string, Ref<SaveFile>>; // of the last listing, by path

    void SaveNamed(const std::string& saveFileName, SaveRequest request);
    Sequence Save(SaveRequest request);
    bool UpdateActiveSaveFile(int sceneBuildIndexOverride);
    Sequence WriteReading();
    void Write(const SaveRequest& request);
    void WriteUnwritten();

    void ListSaveFiles();
    void ListSaveFile(const std::string& path, const KnownSaves& known);
    void PutAside(const std::string& path, const SaveFileCorrupted& failure);
    void TellDamaged();
    void RepairTime(SaveFile& saveFile);
    void ChooseActiveSaveFile();
    Ref<SaveFile> FindSaveToContinue() const;
    void KeepNotes();
    void ReplaceActiveSave(SaveData record);
    void CleanupAllSaveFiles(const std::vector<Ref<SaveFile>>& replaced, const Ref<SaveFile>& successor);

    bool isInitialized = false;
    std::vector<Ref<SaveFile>> allSaveFiles;
    Ref<SaveFile> activeSaveFile;
    std::vector<std::string> damagedFileNames; // found by the last listing
    // Whose active save was among them, as far as it still told.
    std::optional<std::string> interruptedCampaign;
    std::optional<SaveData> unwritten; // what the last save was to hold, if it failed
    Checkpoint checkpoint;
    std::unique_ptr<SaveLoadMethod> saveLoadMethod;
    Sequence saving;                   // the latest: those before it are written before it
    std::vector<EntityUpdate> reading; // of this frame
    Sequence writingReading;
    std::shared_ptr<const DialogueDatabase> currentDatabase;
    Event<const Ref<SaveFile>&> onSaveFileAdded;
    Event<const Ref<SaveFile>&> onSaveFileDeleted;

    SaveLoadMethodFactory::SaveLoadType saveDataMethodType = SaveLoadMethodFactory::SaveLoadType::JSON;
    std::string databaseAssetReference; // the folder of the story
    AssetPath versionMismatchConfiguration;
};
