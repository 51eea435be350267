#include "core/saves/SaveRetention.h"

#include "core/util/DateTimeFormats.h"
#include "platform/scene/Time.h"

#include <algorithm>
#include <string>
#include <tuple>

namespace {

using Group = std::tuple<SaveFileType, std::string, std::string, int>;

Group GroupOf(const SaveData& save) {
    const SaveFileType type = save.saveFileType;
    switch (type) {
    case SaveFileType::FinalSave:
        return {type, save.campaignName, save.currentStoryPack, 0};
    case SaveFileType::TurnSave:
        return {type, save.campaignName, save.currentStoryPack, save.turnNo};
    case SaveFileType::Autosave:
        return {type, save.campaignName, "", 0};
    default:
        return {type, "", "", 0};
    }
}

std::optional<LocalTime> TimeOf(const SaveFile& saveFile) {
    return DateTimeFormats::Parse(saveFile.saveData.lastModified, DateTimeFormats::SaveFileDateTimeFormat);
}

} // namespace

std::vector<Ref<SaveFile>> SaveRetention::GetFilesToCleanUp(const std::vector<Ref<SaveFile>>& saveFiles,
                                                            const Ref<SaveFile>& added) {
    if (added->saveData.saveFileType == SaveFileType::ManualSave)
        return {};
    std::vector<Ref<SaveFile>> group = saveFiles;
    std::erase_if(group, [&added](const Ref<SaveFile>& saveFile) {
        return GroupOf(saveFile->saveData) != GroupOf(added->saveData);
    });
    std::erase(group, added);
    return group;
}

void SaveRetention::SortNewestFirst(std::vector<Ref<SaveFile>>& saveFiles) {
    std::stable_sort(saveFiles.begin(), saveFiles.end(),
                     [](const Ref<SaveFile>& a, const Ref<SaveFile>& b) { return TimeOf(*a) > TimeOf(*b); });
}
