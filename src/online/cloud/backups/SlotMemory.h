#pragma once

#include "online/cloud/CloudSaveSlots.h"
#include "saves/SaveFile.h"

#include <string>

// What this device remembers of the slots, to find out later what has changed here and on the server. What it
// has noted for another player than the one who is signed in doesn't count.
class SlotMemory {
public:
    // The shared copy is the last one that was the same on this device and in the slot. If the slot holds
    // another one now, another device has put it there.
    static bool IsShared(const CloudSaveSlot& slot);
    static bool WasShared(const CloudSaveSlot& slot, const std::string& fileName);
    static int SharedVersion(const CloudSaveSlot& slot);
    static void SetShared(const CloudSaveSlot& slot, const Ref<SaveFile>& owner);
    static void SetEmpty(const CloudSaveSlot& slot);

    // A copy is sent as long as the server hasn't answered: it may have arrived or not.
    static bool IsSent(const CloudSaveSlot& slot);
    static bool IsAnySent(const CloudSaveSlot& slot);
    static void SetSent(const CloudSaveSlot& slot, const Ref<SaveFile>& owner);

    // The owner is the save here whose copy the slot is to hold. Its name is empty if it was deleted.
    static bool IsOwner(const CloudSaveSlot& slot, const std::string& fileName);
    static void SetOwner(const CloudSaveSlot& slot, const Ref<SaveFile>& owner);

    // Whether that save has ever had a copy. All autosaves of a campaign's story count as one.
    static bool HadCopy(const SaveFile& saveFile);
    static void ForgetCopy(const SaveFile& saveFile);
};
