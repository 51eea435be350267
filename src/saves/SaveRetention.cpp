#include "saves/SaveRetention.h"

#include "platform/scene/Time.h"
#include "util/DateTimeFormats.h"

#include <algorithm>
#include <iterator>
#include <optional>

namespace {

// An autosave of the story selection was only on the way to a story.
bool IsReplacedBy(const SaveData& save, const SaveData& added) {
    const SaveFileType type = added.saveFileType;
    if (save.saveFileType != type || type == SaveFileType::ManualSave)
        return false;
    if (type == SaveFileType::Active)
        return true;
    const bool isOnTheWay = type == SaveFileType::Autosave && save.currentStoryPack.empty();
    return save.campaignName == added.campaignName &&
           (save.currentStoryPack == added.currentStoryPack || isOnTheWay) &&
           (save.turnNo == added.turnNo || type != SaveFileType::TurnSave);
}

std::optional<LocalTime> TimeOf(const SaveFile& saveFile) {
    return DateTimeFormats::Parse(saveFile.saveData.lastModified, DateTimeFormats::SaveFileDateTimeFormat);
}

} // namespace

std::vector<Ref<SaveFile>> SaveRetention::GetFilesToCleanUp(const std::vector<Ref<SaveFile>>& saveFiles,
                                                            const Ref<SaveFile>& added) {
    std::vector<Ref<SaveFile>> replaced;
    std::ranges::copy_if(saveFiles, std::back_inserter(replaced), [&added](const Ref<SaveFile>& saveFile) {
        return saveFile != added && IsReplacedBy(saveFile->saveData, added->saveData);
    });
    return replaced;
}

void SaveRetention::SortNewestFirst(std::vector<Ref<SaveFile>>& saveFiles) {
    std::stable_sort(saveFiles.begin(), saveFiles.end(),
                     [](const Ref<SaveFile>& a, const Ref<SaveFile>& b) { return TimeOf(*a) > TimeOf(*b); });
}
