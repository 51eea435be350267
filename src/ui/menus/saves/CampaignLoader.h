#pragma once

#include "platform/scene/Ref.h"

class SaveFile;

// How the menus go over from one campaign, or from one evening of it, to another.
class CampaignLoader {
public:
    // Beside the saves: those of newer versions, as they were before this one played them on.
    static constexpr const char* newerFolder = "newer";

    // Plays the save on, in its story; one that stands between two stories leads to their selection. The
    // active save is the campaign as it was left.
    static void Load(const Ref<SaveFile>& saveFile);
    // Asks before: the save is of a version that may not fit this one.
    static void LoadAfterWarning(const Ref<SaveFile>& saveFile);

    // After the player has deleted saves. In a story the campaign being played goes on, though nothing is
    // left of it on the disk: the next save brings it back.
    static void SettleActiveSave();

    // Whether the active campaign may go over to another of its saves behind the menu: nobody plays it.
    static bool CanExchange();
    // False where the save can't be loaded, which the player is told.
    static bool Exchange(const Ref<SaveFile>& saveFile);

    // In the main menu, once it shows another campaign: what that one has found and finished is read anew.
    static void ReadRecords();
};
