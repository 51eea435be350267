#include "online/cloud/backups/SlotMemory.h"

#include "core/settings/LocalPlayerSettings.h"
#include "platform/cloud/CloudDevice.h"

namespace {

std::string SharedKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_shared";
}
std::string SentKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_unanswered";
}
std::string OwnerKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_owner";
}

// The number of its scene stands for the story: its name isn't in the save yet while it begins.
std::string HadCopyKey(const SaveFile& saveFile) {
    const SaveData& save = saveFile.saveData;
    return "SaveCopied_" + CloudDevice::User().id + " " +
           (save.saveFileType == SaveFileType::Autosave
                ? save.campaignName + " " + std::to_string(save.sceneBuildIndex)
                : saveFile.fileName);
}

std::string Owner(const std::string& fileName) {
    return CloudDevice::User().id + " " + fileName;
}
std::string Copy(int version, const std::string& fileName) {
    return CloudDevice::User().id + " " + std::to_string(version) + " " + fileName;
}
std::string CopyIn(const CloudSaveSlot& slot) {
    return Copy(slot.Version, slot.OriginalFileName);
}

} // namespace

bool SlotMemory::IsShared(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::GetString(SharedKey(slot)) == CopyIn(slot);
}

bool SlotMemory::WasShared(const CloudSaveSlot& slot, const std::string& fileName) {
    return LocalPlayerSettings::GetString(SharedKey(slot)) == Copy(SharedVersion(slot), fileName);
}

int SlotMemory::SharedVersion(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::GetInt(slot.PlayerPrefsRef);
}

void SlotMemory::SetShared(const CloudSaveSlot& slot, const Ref<SaveFile>& owner) {
    if (owner) {
        LocalPlayerSettings::SetInt(HadCopyKey(*owner), 1);
        LocalPlayerSettings::SetString(OwnerKey(slot), Owner(owner->fileName));
    }
    LocalPlayerSettings::SetInt(slot.PlayerPrefsRef, slot.Version);
    LocalPlayerSettings::SetString(SharedKey(slot), CopyIn(slot));
    LocalPlayerSettings::DeleteKey(SentKey(slot));
    LocalPlayerSettings::Save();
}

void SlotMemory::SetEmpty(const CloudSaveSlot& slot) {
    LocalPlayerSettings::DeleteKey(SharedKey(slot));
    LocalPlayerSettings::DeleteKey(SentKey(slot));
    LocalPlayerSettings::Save();
}

bool SlotMemory::IsSent(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::GetString(SentKey(slot)) == CopyIn(slot);
}

bool SlotMemory::IsAnySent(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::HasKey(SentKey(slot));
}

void SlotMemory::SetSent(const CloudSaveSlot& slot, const Ref<SaveFile>& owner) {
    LocalPlayerSettings::SetString(SentKey(slot), CopyIn(slot));
    SetOwner(slot, owner);
}

bool SlotMemory::IsOwner(const CloudSaveSlot& slot, const std::string& fileName) {
    return LocalPlayerSettings::GetString(OwnerKey(slot)) == Owner(fileName);
}

void SlotMemory::SetOwner(const CloudSaveSlot& slot, const Ref<SaveFile>& owner) {
    LocalPlayerSettings::SetString(OwnerKey(slot), Owner(owner ? owner->fileName : ""));
    LocalPlayerSettings::Save();
}

bool SlotMemory::HadCopy(const SaveFile& saveFile) {
    return LocalPlayerSettings::HasKey(HadCopyKey(saveFile));
}

void SlotMemory::ForgetCopy(const SaveFile& saveFile) {
    LocalPlayerSettings::DeleteKey(HadCopyKey(saveFile));
}
