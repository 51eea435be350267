#include "online/cloud/backups/FetchedSave.h"

#include "online/cloud/backups/DeviceSaves.h"
#include "online/cloud/backups/SlotMemory.h"
#include "platform/cloud/CloudServer.h"
#include "platform/device/Files.h"
#include "platform/scene/Texts.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveRetention.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "util/GZipHelper.h"

#include <stdexcept>

static constexpr std::size_t largestSave = 64 * 1024 * 1024;

FetchedSave::FetchedSave(CloudSaveSlot from, const CloudBackup& backup) : slot(std::move(from)) {
    slot.Version = ParseNumber<int>(backup.version).value_or(slot.Version);
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const std::string path = SaveFolder::PathOf(slot.OriginalFileName);
    if (path.empty())
        throw std::runtime_error("The copy in the cloud has no name of a save");
    std::optional<std::string> whole = GZipHelper::Decompress(backup.data, largestSave);
    if (!whole)
        throw std::runtime_error("The copy in the cloud is no whole save");
    content = std::move(*whole);
    SaveData record = saves->Folder().Form().LoadData(content);
    if (record.saveFileType == SaveFileType::Active)
        throw std::runtime_error("The copy in the cloud is no save that can be restored");
    restored = MakeShared<SaveFile>(path, slot.OriginalFileName, std::move(record));
}

bool FetchedSave::IsPlayed() const {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    return restored->saveData.saveFileType == SaveFileType::Autosave && saves->HasActiveSaveFile() &&
           saves->ActiveSaveFile()->saveData.campaignName == restored->saveData.campaignName;
}

void FetchedSave::PutInPlace() const {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const bool isContinued = IsContinued();
    if (isContinued && !CampaignLoader::CanExchange())
        throw std::runtime_error("This campaign is being played.");
    if (isContinued && !CampaignLoader::Exchange(FindNewest()))
        return;
    if (const FileResult result = Files::Replace(restored->path, content); !result)
        throw std::runtime_error("The save can't be written: " + result.text);
    if (isContinued && restored->saveData.IsOfNewerVersion())
        Files::KeepCopy(restored->path, CampaignLoader::newerFolder);
    if (const Ref<SaveFile> local = DeviceSaves::Find(restored->fileName))
        saves->ForgetSaveFile(local);
    SlotMemory::SetShared(slot, restored);
    saves->AddSaveFile(restored);
}

// Whether "Continue" is to lead to it: it replaces the save that was played last, or is newer.
bool FetchedSave::IsContinued() const {
    if (!IsPlayed())
        return false;
    const SaveData& active = PersistenceManager::Instance()->ActiveSaveFile()->saveData;
    return active.currentStoryPack == restored->saveData.currentStoryPack || FindNewest() == restored;
}

// The newest autosave that the campaign will have when this one is among them.
Ref<SaveFile> FetchedSave::FindNewest() const {
    std::vector<Ref<SaveFile>> saves = DeviceSaves::AutosavesOf(restored->saveData.campaignName);
    for (const Ref<SaveFile>& replaced : SaveRetention::GetFilesToCleanUp(saves, restored))
        std::erase(saves, replaced);
    saves.push_back(restored);
    SaveRetention::SortNewestFirst(saves);
    return saves.front();
}
