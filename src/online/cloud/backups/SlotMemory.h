#pragma once

#include "online/cloud/CloudSaveSlots.h"
#include "saves/SaveFile.h"

#include <string>

// What this device remembers of the slots: by it, it knows what has happened while the server was out of
// reach. All of it belongs to the player who is signed in.
class SlotMemory {
public:
    // The shared copy was last the same here and there. Where the server has another one, another device has
    // been there since.
    static bool IsShared(const CloudSaveSlot& slot);
    static bool WasShared(const CloudSaveSlot& slot, const std::string& fileName);
    static int SharedVersion(const CloudSaveSlot& slot);
    static void SetShared(const CloudSaveSlot& slot, const Ref<SaveFile>& owner);
    static void SetEmpty(const CloudSaveSlot& slot);

    // A sent copy has no answer yet: it may have arrived.
    static bool IsSent(const CloudSaveSlot& slot);
    static bool IsAnySent(const CloudSaveSlot& slot);
    static void SetSent(const CloudSaveSlot& slot, const Ref<SaveFile>& owner);

    // The owner is the save here whose copy the slot is to hold. No name stands for none: it was deleted.
    static bool IsOwner(const CloudSaveSlot& slot, const std::string& fileName);
    static void SetOwner(const CloudSaveSlot& slot, const Ref<SaveFile>& owner);

    // Whether that save has ever had a copy, or another autosave of the same story of its campaign.
    static bool HadCopy(const SaveFile& saveFile);
    static void SetHadCopy(const SaveFile& saveFile);
    static void ForgetCopy(const SaveFile& saveFile);
};
