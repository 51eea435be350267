#include "online/cloud/backups/DeviceSaves.h"

#include "online/cloud/backups/SlotMemory.h"
#include "saves/PersistenceManager.h"

Ref<SaveFile> DeviceSaves::Find(const std::string& fileName) {
    for (const Ref<SaveFile>& saveFile : PersistenceManager::Instance()->AllSaveFiles())
        if (saveFile->fileName == fileName)
            return saveFile;
    return nullptr;
}

Ref<SaveFile> DeviceSaves::FindOwner(const CloudSaveSlot& slot) {
    for (const Ref<SaveFile>& saveFile : PersistenceManager::Instance()->AllSaveFiles())
        if (SlotMemory::IsOwner(slot, saveFile->fileName))
            return saveFile;
    return nullptr;
}

std::vector<Ref<SaveFile>> DeviceSaves::AutosavesOf(const std::string& campaignName) {
    std::vector<Ref<SaveFile>> saves = PersistenceManager::Instance()->AllSaveFiles();
    std::erase_if(saves, [&campaignName](const Ref<SaveFile>& saveFile) {
        return saveFile->saveData.saveFileType != SaveFileType::Autosave ||
               saveFile->saveData.campaignName != campaignName;
    });
    return saves;
}
