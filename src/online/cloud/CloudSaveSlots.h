#pragma once

#include "platform/scene/Event.h"
#include "platform/scene/Time.h"
#include "saves/SaveFile.h"

#include <functional>
#include <string>
#include <vector>

// One of the places that an account has for a save.
struct CloudSaveSlot {
    std::string StoragePath;    // "Save_0.gz"
    std::string PlayerPrefsRef; // "SaveVersion_0": the version that this device has of it

    bool FileExists = false;
    int Version = 0;
    std::string OriginalFileName;
    UtcTime UpdatedDate{};
    bool HasConflict = false; // another device has changed it
};

// The copies of saves that a signed-in player keeps in the cloud, five at most. Guests have none. BackupRules
// tells which saves have one.
//
// Operations run one after another, behind the game, and end with their event, also when they fail.
class CloudSaveSlots {
public:
    static constexpr int maxUploadedSaveFileCount = 5;

    // Reads the slots of whoever is signed in, brings the saves that this device lacks, and asks where two
    // devices have gone on from the same one.
    static void Initialize();
    static const std::vector<CloudSaveSlot>& Slots();
    static bool IsInitialized();
    static bool IsSaveFileUploaded(const Ref<SaveFile>& saveFile);
    // The slot with another device's save, if the player has still to choose between that and this one.
    static const CloudSaveSlot* FindConflict(const SaveFile& saveFile);
    // The active save never takes part.
    static bool IsSaveFileTypeValid(const Ref<SaveFile>& saveFile);
    // -1 for guests.
    static int UploadedPlayerSelectedSaveCount();

    static void Upload(const Ref<SaveFile>& saveFile);
    // Replaces the device's copy. The callback runs once the attempt has ended.
    static void Download(const Ref<SaveFile>& saveFile, std::function<void()> callback = {});
    static void Delete(const Ref<SaveFile>& saveFile);
    // A save is gone from this device, replaced by another one or deleted. The same happens to its copy, as
    // soon as the server can be reached.
    static void Replace(const Ref<SaveFile>& gone, const Ref<SaveFile>& successor);
    // A new autosave is copied if it is the first of its story, and the story before has a copy.
    static void FollowCampaign(const Ref<SaveFile>& added);

    static Event<>& OnInitializationCompleted();
    static Event<const Ref<SaveFile>&>& OnUploadCompleted();
    static Event<const Ref<SaveFile>&>& OnDownloadCompleted();
    static Event<const Ref<SaveFile>&>& OnDeleteCompleted();
};
