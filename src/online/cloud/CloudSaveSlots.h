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

// The copies of saves that a signed-in player keeps in the cloud, five at most. Guests have none. Which copy
// lies where is told by BackupRules.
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
    // Another device's evening lies in the place of that save's copy, and the player has still to say which
    // one to keep.
    static const CloudSaveSlot* FindConflict(const SaveFile& saveFile);
    // The active save never takes part.
    static bool IsSaveFileTypeValid(const Ref<SaveFile>& saveFile);
    // -1 for guests.
    static int UploadedPlayerSelectedSaveCount();

    static void Upload(const Ref<SaveFile>& saveFile);
    // Replaces the device's copy. The callback runs once the attempt has ended.
    static void Download(const Ref<SaveFile>& saveFile, std::function<void()> callback = {});
    static void Delete(const Ref<SaveFile>& saveFile);
    // A save has gone from this device, and another may have taken its place: so does its copy. It is
    // remembered until the server knows.
    static void Replace(const Ref<SaveFile>& gone, const Ref<SaveFile>& successor);
    // The first autosave of a story has a copy of its own, if the story before has one.
    static void FollowCampaign(const Ref<SaveFile>& added);

    static Event<>& OnInitializationCompleted();
    static Event<const Ref<SaveFile>&>& OnUploadCompleted();
    static Event<const Ref<SaveFile>&>& OnDownloadCompleted();
    static Event<const Ref<SaveFile>&>& OnDeleteCompleted();
};
