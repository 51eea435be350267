#include "core/saves/SaveRetention.h"

#include "core/util/DateTimeFormats.h"
#include "platform/scene/Time.h"

#include <algorithm>
#include <array>
#include <map>
#include <tuple>

namespace {

using Group = std::tuple<std::string, std::string, int>;

Group GroupOf(const SaveData& save) {
    switch (save.saveFileType) {
    case SaveFileType::FinalSave:
        return {save.campaignName, save.currentStoryPack, 0};
    case SaveFileType::TurnSave:
        return {save.campaignName, save.currentStoryPack, save.turnNo};
    case SaveFileType::Autosave:
        return {save.campaignName, "", 0};
    default:
        return {};
    }
}

std::optional<LocalTime> TimeOf(const SaveFile& saveFile) {
    return DateTimeFormats::Parse(saveFile.saveData.lastModified, DateTimeFormats::SaveFileDateTimeFormat);
}

// Groups in the order of their first save.
std::vector<std::vector<Ref<SaveFile>>> GroupsOf(const std::vector<Ref<SaveFile>>& saveFiles,
                                                 SaveFileType saveFileType) {
    std::vector<std::vector<Ref<SaveFile>>> groups;
    std::map<Group, std::size_t> places;
    for (const Ref<SaveFile>& saveFile : saveFiles) {
        if (saveFile->saveData.saveFileType != saveFileType)
            continue;
        const auto [place, isFirst] = places.emplace(GroupOf(saveFile->saveData), groups.size());
        if (isFirst)
            groups.emplace_back();
        groups[place->second].push_back(saveFile);
    }
    return groups;
}

Ref<SaveFile> NewestOf(const std::vector<Ref<SaveFile>>& saveFiles) {
    Ref<SaveFile> newest;
    for (const Ref<SaveFile>& saveFile : saveFiles)
        if (!newest || TimeOf(*saveFile) >= TimeOf(*newest))
            newest = saveFile;
    return newest;
}

} // namespace

std::vector<Ref<SaveFile>> SaveRetention::GetFilesToCleanUp(const std::vector<Ref<SaveFile>>& saveFiles) {
    constexpr std::array types = {SaveFileType::Active, SaveFileType::FinalSave, SaveFileType::TurnSave,
                                  SaveFileType::Autosave};
    std::vector<Ref<SaveFile>> replaced;
    for (const SaveFileType type : types)
        for (const std::vector<Ref<SaveFile>>& group : GroupsOf(saveFiles, type)) {
            const Ref<SaveFile> newest = NewestOf(group);
            for (const Ref<SaveFile>& saveFile : group)
                if (saveFile != newest)
                    replaced.push_back(saveFile);
        }
    return replaced;
}

void SaveRetention::SortNewestFirst(std::vector<Ref<SaveFile>>& saveFiles) {
    std::stable_sort(saveFiles.begin(), saveFiles.end(),
                     [](const Ref<SaveFile>& a, const Ref<SaveFile>& b) { return TimeOf(*a) > TimeOf(*b); });
}

Ref<SaveFile> SaveRetention::FindNewest(const std::vector<Ref<SaveFile>>& saveFiles,
                                        SaveFileType saveFileType) {
    std::vector<Ref<SaveFile>> ofType;
    for (const Ref<SaveFile>& saveFile : saveFiles)
        if (saveFile->saveData.saveFileType == saveFileType)
            ofType.push_back(saveFile);
    return NewestOf(ofType);
}
