#pragma once

#include "platform/scene/Task.h"
#include "saves/SaveFile.h"

struct CloudSaveSlot;

// Keeps the saves here (DeviceSaves) in step with their copies in the cloud (AccountSlots), by what was last
// the same in both (SlotMemory):
//
// - A slot belongs to a save of this device, its owner. Whatever takes that save's place here, as the next
//   autosave does, also takes its slot. If nothing does, the slot goes to the next story's save that waits
//   for one, or is emptied.
// - Where a story of a campaign has a slot, the next story gets one, too, or that one if none is empty. What
//   the player has taken out of the cloud stays out.
// - What another device has put into a slot since is left alone. It comes over, unless it would replace a
//   save that has gone on here, or has a slot of its own: then the player is asked which one to keep.
// - Nothing comes into a campaign while it is played.
//
// Each operation reads the slots first, and throws where it fails.
class BackupRules {
public:
    // The server learns what became of the saves here.
    static Task<> Settle(Ref<SaveFile>);
    // So does this device of what others have sent.
    static Task<> Synchronize(Ref<SaveFile>);

    // What the player wants of one save, also as the answer to a question.
    static Task<> BackUp(Ref<SaveFile> saveFile);
    static Task<> Restore(Ref<SaveFile> saveFile);
    static Task<> TakeOut(Ref<SaveFile> saveFile);

    // What another device has put in the place of that save's copy, until the player has answered.
    static const CloudSaveSlot* FindConflict(const SaveFile& saveFile);

    // The first autosave of the story after the one in that slot, if it still waits for a slot.
    static Ref<SaveFile> FindNextStory(const CloudSaveSlot& slot);
};
