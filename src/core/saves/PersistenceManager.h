#pragma once

#include "core/saves/Checkpoint.h"
#include "core/saves/SaveFile.h"
#include "core/saves/SaveLoadMethodFactory.h"
#include "core/util/Singleton.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/scene/Task.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class StoryPackData;

// The campaigns on this device.
//
// One save, the active one, follows the campaign that is being played; all others are copies of it. What the
// player does in between stands in the dialogue runtime until the next save refreshes the active one.
class PersistenceManager : public Singleton<PersistenceManager> {
public:
    using Callback = std::function<void()>;

    static void Describe(Description<PersistenceManager>& description);

    // --- the story's database

    Task<bool> LoadDatabaseAsync();
    // Gives the dialogue runtime the database and the active save's state of the story.
    void SetupArticyDatabase();
    // Notes a changed field in the active save; one entry a field, the last change last.
    void AddEntityUpdate(std::string_view nameInDatabase, std::string_view fieldName,
                         std::string_view fieldValue);
    // For development: reads the story from a file in the data folder instead.
    void LoadDatabase(const Callback& callback);

    // --- the saves

    void InitializeSaveFiles();
    bool IsInitialized() const { return isInitialized; }
    const std::vector<Ref<SaveFile>>& AllSaveFiles() const { return allSaveFiles; }
    const Ref<SaveFile>& ActiveSaveFile() const { return activeSaveFile; }
    bool HasActiveSaveFile() const { return !IsSaveFileNull(activeSaveFile); }
    static bool IsSaveFileNull(const Ref<SaveFile>& saveFile);
    bool DoesCampaignNameAlreadyExist(std::string_view campaignName) const;
    bool IsStoryPackFinishedOnceBefore(const Ref<StoryPackData>& storyPackData);

    // The callback runs once the save is done, also when it has failed.
    Sequence Autosave(Callback callback = {});
    Sequence AutosaveWithSceneBuildIndexOverride(int sceneBuildIndexOverride, Callback callback = {});
    Sequence TurnSave(Callback callback = {});
    Sequence FinalSave(Callback callback = {});
    Sequence ManualSave(std::string customSaveName, Callback callback = {});
    Sequence OverwriteManualSave(Ref<SaveFile> saveFile, std::string customSaveName, Callback callback = {});

    // Makes a save the live game; the scene stays. False when its state of the story can't be read: the
    // player is told and nothing has changed.
    bool LoadSaveFile(const Ref<SaveFile>& saveFile);
    void CreateNewCampaign(const std::string& campaignName, const Callback& callback = {});

    void AddSaveFile(const Ref<SaveFile>& saveFile);
    void DeleteSaveFile(const Ref<SaveFile>& saveFile);
    Ref<SaveFile> GetSaveFileFromPath(const std::string& path) const;
    // Empty, with a line in the log, for anything but the bare name of a save file.
    std::string GetFilePath(std::string_view fileName) const;
    const SaveLoadMethod& GetSaveLoadMethod() const { return *saveLoadMethod; }

    // --- the state to return to

    void CreateCheckpoint();
    void ClearCheckpoint();
    bool HasCheckpoint() const { return !checkpoint.variables.empty(); }
    bool LoadLastCheckpoint();

    void SetWarSaveData(const WarSaveData& warSaveData);
    void ResetProloguePlayerPrefs();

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

private:
    bool isInitialized = false;
    std::vector<Ref<SaveFile>> allSaveFiles;
    Ref<SaveFile> activeSaveFile;
    Checkpoint checkpoint;
    SaveLoadMethodFactory::SaveLoadType saveDataMethodType = SaveLoadMethodFactory::SaveLoadType::JSON;
    std::unique_ptr<SaveLoadMethod> saveLoadMethod;
    std::shared_ptr<const DialogueDatabase> currentDatabase;
    Event<const Ref<SaveFile>&> onSaveFileAdded;
    Event<const Ref<SaveFile>&> onSaveFileDeleted;
};
