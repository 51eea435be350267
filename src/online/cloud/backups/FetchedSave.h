#pragma once

#include "online/cloud/CloudSaveSlots.h"
#include "saves/SaveFile.h"

#include <string>

struct CloudBackup;

// A copy that has come from the cloud, read as a save before it takes its place among those of this device.
class FetchedSave {
public:
    // Throws std::runtime_error for what is no save that can be restored.
    FetchedSave(CloudSaveSlot from, const CloudBackup& backup);

    const Ref<SaveFile>& Restored() const { return restored; }
    // It is an autosave of the campaign that "Continue" leads to.
    bool IsPlayed() const;
    // Throws std::runtime_error where it can't be written, or somebody plays its campaign.
    void PutInPlace() const;

private:
    bool IsContinued() const;
    Ref<SaveFile> FindNewest() const;

    CloudSaveSlot slot; // that it came from
    std::string content;
    Ref<SaveFile> restored;
};
