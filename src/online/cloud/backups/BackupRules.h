#pragma once

#include "platform/scene/Task.h"
#include "saves/SaveFile.h"

struct CloudSaveSlot;

// Keeps the saves of this device (DeviceSaves) in step with their copies in the cloud (AccountSlots).
// SlotMemory has noted what was last the same in both: so it shows which of them has changed since.
//
// - A slot has the copy of one save of this device, its owner. A save that replaces the owner here, as each
//   autosave does with the one before, takes over its slot. If the player deletes the owner, the slot goes to
//   the next story's autosave, if that has still to get one; otherwise it is emptied.
// - Where the autosave of a story has a slot, that of the campaign's next story gets one as well, as soon as
//   all that other devices have sent is here: an empty slot or, if there is none, the same one. A story whose
//   copy was taken out of the cloud gets none by itself.
// - What another device has put into a slot stays there, and is fetched when a scene begins or the player
//   signs in. If it would replace a save that has changed here, or that has another slot, the player is asked
//   which of the two to keep.
// - No autosave is fetched into a campaign while that is being played.
// - Two campaigns may have been given the same name, on different devices or by different players. The one
//   here then gets another name, if this account has never had a save of it.
//
// Each operation reads the slots first, and throws where it fails.
class BackupRules {
public:
    // Brings the copies in the cloud up to date with the saves here.
    static Task<> Settle(Ref<SaveFile>);
    // And the saves here with what other devices have sent.
    static Task<> Synchronize(Ref<SaveFile>);

    // What the player asks for one save. The first two are also the answers to "which one to keep?".
    static Task<> BackUp(Ref<SaveFile> saveFile);
    static Task<> Restore(Ref<SaveFile> saveFile);
    static Task<> TakeOut(Ref<SaveFile> saveFile);

    // The slot with another device's save, if the player has still to choose between that and this one.
    static const CloudSaveSlot* FindConflict(const SaveFile& saveFile);

    // The autosave of the story after the one in that slot, if it has still to get a slot.
    static Ref<SaveFile> FindNextStory(const CloudSaveSlot& slot);
};
