#pragma once

#include "core/saves/SaveFile.h"

#include <vector>

// Which saves have been replaced by newer ones and may go.
class SaveRetention {
public:
    // Of each group the newest stays: one active save, a final save for each campaign and story, a turn save
    // for each of their turns, an autosave for each campaign. What the player saved by hand always stays.
    static std::vector<Ref<SaveFile>> GetFilesToCleanUp(const std::vector<Ref<SaveFile>>& saveFiles);

    // Saves of the same second keep their order.
    static void SortNewestFirst(std::vector<Ref<SaveFile>>& saveFiles);
    // Among saves of the same second the one listed last.
    static Ref<SaveFile> FindNewest(const std::vector<Ref<SaveFile>>& saveFiles, SaveFileType saveFileType);
};
