#pragma once

#include "saves/SaveFile.h"

#include <vector>

// Which saves another one replaces.
class SaveRetention {
public:
    // Of each group one stays: one active save; for each campaign and story an autosave and a final save; a
    // turn save for each of their turns. What the player saved by hand always stays.
    //
    // The added one replaces all others of its group, whatever the clock says.
    static std::vector<Ref<SaveFile>> GetFilesToCleanUp(const std::vector<Ref<SaveFile>>& saveFiles,
                                                        const Ref<SaveFile>& added);

    // Saves of the same second keep their order.
    static void SortNewestFirst(std::vector<Ref<SaveFile>>& saveFiles);
};
