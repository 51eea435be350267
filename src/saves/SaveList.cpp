#include "saves/SaveList.h"

#include "platform/device/Files.h"
#include "saves/SaveRetention.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/DateTimeFormats.h"
#include "util/Log.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace {

void RepairTime(SaveFile& saveFile) {
    if (DateTimeFormats::Parse(saveFile.saveData.lastModified, DateTimeFormats::SaveFileDateTimeFormat))
        return;
    saveFile.saveData.TakePresentTime();
    saveFile.Save();
}

// The real one first: others are damaged, or copies that somebody made. A blank one may have been written
// while it was out of reach.
int RankAsActive(const Ref<SaveFile>& saveFile) {
    if (saveFile->saveData.campaignName.empty())
        return 2;
    return SaveFolder::KindNamedBy(saveFile->path) == SaveFileType::Active ? 0 : 1;
}

} // namespace

void SaveList::Read(const SaveFolder& folder, const Ref<SaveFile>& active,
                    const std::vector<std::string>& mismatchedVersions) {
    KnownSaves known;
    for (const Ref<SaveFile>& saveFile : std::exchange(saves, {}))
        if (saveFile != active)
            known.emplace(saveFile->path, saveFile);
    for (const std::string& path : folder.Paths())
        ReadFile(folder, path, known);
    for (const Ref<SaveFile>& saveFile : saves) {
        RepairTime(*saveFile);
        saveFile->saveData.isVersionMismatched =
            saveFile->saveData.IsOfNewerVersion() ||
            std::ranges::find(mismatchedVersions, saveFile->saveData.version) != mismatchedVersions.end();
    }
    SaveRetention::SortNewestFirst(saves);
}

// Only a file that has changed since the last listing is read.
void SaveList::ReadFile(const SaveFolder& folder, const std::string& path, const KnownSaves& known) {
    const auto earlier = known.find(path);
    if (earlier != known.end() && earlier->second->version.IsSame(FileVersion(path))) {
        saves.push_back(earlier->second);
        return;
    }
    try {
        saves.push_back(folder.Read(path));
    } catch (const SaveFileCorrupted& failure) {
        PutAside(path, failure);
    } catch (const std::exception& failure) {
        // It may be whole and only out of reach for now.
        Log::Error(failure.what());
    }
}

// A file that doesn't even have the name of a save is somebody else's.
void SaveList::PutAside(const std::string& path, const SaveFileCorrupted& failure) {
    const std::optional<SaveFileType> kind = SaveFolder::KindNamedBy(path);
    if (!kind)
        return;
    Log::Error("Save file corrupted or unreadable: " + path + ". " + failure.what());
    if (*kind == SaveFileType::Active)
        interruptedCampaign = failure.campaignName;
    if (const FileResult result = Files::PutAside(path); !result)
        Log::Error("It could not be put aside: " + result.text);
    else
        damagedFileNames.push_back(std::filesystem::path(path).filename().string());
}

void SaveList::TellDamaged() {
    constexpr std::size_t mostNames = 5;
    std::string names;
    for (std::size_t i = 0; i < damagedFileNames.size() && i < mostNames; ++i)
        names += damagedFileNames[i] + "<br>";
    if (damagedFileNames.size() > mostNames)
        names += "and " + std::to_string(damagedFileNames.size() - mostNames) + " more<br>";
    if (!names.empty())
        PlayerPrompt::Warn(damagedFileNames.size() > 1 ? "Some saves are damaged" : "A save is damaged",
                           names + "Nothing was deleted: look into the folder \"damaged\".");
    damagedFileNames.clear();
    interruptedCampaign.reset();
}

bool SaveList::HasCampaign(std::string_view campaignName) const {
    return std::ranges::any_of(saves, [campaignName](const Ref<SaveFile>& saveFile) {
        return saveFile->saveData.saveFileType != SaveFileType::Active &&
               saveFile->saveData.campaignName == campaignName;
    });
}

std::string SaveList::FreeName(const std::string& campaignName) const {
    std::string name = campaignName;
    for (int number = 2; HasCampaign(name); ++number)
        name = campaignName + " " + std::to_string(number);
    return name;
}

Ref<SaveFile> SaveList::ChooseActive() {
    std::vector<Ref<SaveFile>> candidates = saves;
    std::erase_if(candidates,
                  [](const auto& save) { return save->saveData.saveFileType != SaveFileType::Active; });
    std::ranges::stable_sort(candidates, {}, &RankAsActive);
    for (std::size_t i = 1; i < candidates.size(); ++i) {
        if (candidates[i]->saveData.campaignName.empty()) {
            candidates[i]->Delete();
            continue;
        }
        candidates[i]->saveData.saveFileType = SaveFileType::Autosave;
        candidates[i]->Save();
    }
    return candidates.empty() ? nullptr : candidates.front();
}

Ref<SaveFile> SaveList::FindToContinue() const {
    std::vector<Ref<SaveFile>> newestFirst = saves;
    SaveRetention::SortNewestFirst(newestFirst);
    std::ranges::stable_partition(
        newestFirst, [this](const auto& save) { return save->saveData.campaignName == interruptedCampaign; });
    return newestFirst.empty() ? nullptr : newestFirst.front();
}
