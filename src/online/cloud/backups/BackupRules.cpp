#include "online/cloud/backups/BackupRules.h"

#include "core/GameManager.h"
#include "online/cloud/CloudStorageHelper.h"
#include "online/cloud/backups/AccountSlots.h"
#include "online/cloud/backups/DeviceSaves.h"
#include "online/cloud/backups/FetchedSave.h"
#include "online/cloud/backups/SlotMemory.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveRetention.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/screens/QuietMoment.h"
#include "ui/screens/SaveConflictPrompt.h"
#include "util/Log.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <stdexcept>

namespace {

// The saves here about which the player is asked, each with the slot that holds the other device's.
std::map<std::string, std::string> contested;

const CloudSaveSlot* FindPlace(const SaveFile& saveFile) {
    const CloudSaveSlot* conflict = BackupRules::FindConflict(saveFile);
    return conflict ? conflict : AccountSlots::Find(saveFile.fileName);
}

// Another device may have begun the same story. Until its save is here nobody knows, and the story would have
// two slots.
Task<> UploadNextStories() {
    const std::vector<CloudSaveSlot> slots = AccountSlots::All();
    for (const CloudSaveSlot& slot : slots)
        if (slot.FileExists && !DeviceSaves::Find(slot.OriginalFileName))
            co_return;
    for (const CloudSaveSlot& slot : slots) {
        const Ref<SaveFile> next = slot.FileExists ? BackupRules::FindNextStory(slot) : nullptr;
        if (!next)
            continue;
        const CloudSaveSlot* empty = AccountSlots::FindEmpty();
        const Task<> upload = AccountSlots::Upload(empty ? *empty : slot, next);
        co_await upload;
    }
}

// Whether the server has what it should. A copy that was sent without an answer, and whose slot is empty, has
// never arrived.
bool IsSettled(const CloudSaveSlot& slot) {
    if (!slot.FileExists)
        return !SlotMemory::IsAnySent(slot);
    return !SlotMemory::IsShared(slot) || SlotMemory::IsOwner(slot, slot.OriginalFileName);
}

Task<> SettleSlots() {
    const Task<> read = AccountSlots::Read();
    co_await read;
    const std::vector<CloudSaveSlot> slots = AccountSlots::All();
    for (const CloudSaveSlot& slot : slots) {
        if (IsSettled(slot))
            continue;
        const Ref<SaveFile> owner = DeviceSaves::FindOwner(slot);
        if (owner && !AccountSlots::Find(owner->fileName)) {
            const Task<> upload = AccountSlots::Upload(slot, owner);
            co_await upload;
        } else if (owner || SlotMemory::IsOwner(slot, "")) { // the owner has another slot, or was deleted
            const Task<> emptying = AccountSlots::Empty(slot);
            co_await emptying;
        }
    }
}

// An answer decides between two saves. If a third one is in the cloud, the next start asks about that.
void AskAbout(const CloudSaveSlot& slot, const Ref<SaveFile>& saveFile) {
    if (!contested.emplace(saveFile->fileName, slot.StoragePath).second)
        return;
    GameManager::OnReady(PersistenceManager::Instance(), [saveFile] {
        QuietMoment::Await(Panels::Instance(), [saveFile] { SaveConflictPrompt::Ask(saveFile); });
    });
}

// Whether the cloud had exactly this save. A device that has replaced that copy since had the save, too, and
// went on from it: so nothing is lost if the same happens here.
bool WasShared(const SaveFile& saveFile) {
    return std::ranges::any_of(AccountSlots::All(), [&saveFile](const CloudSaveSlot& slot) {
        return SlotMemory::WasShared(slot, saveFile.fileName);
    });
}

void KeepApart(const std::string& campaignName) {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const bool isSame = std::ranges::any_of(saves->AllSaveFiles(), [&campaignName](const auto& save) {
        return save->saveData.campaignName == campaignName && SlotMemory::HadCopy(*save);
    });
    if (!isSame && saves->DoesCampaignNameAlreadyExist(campaignName))
        saves->RenameCampaign(campaignName);
}

// Each system packs in its own way, but ends with the checksum and the size of what is in it.
bool IsCopyOf(const std::string& path, const CloudBackup& backup) {
    const std::string packed = CloudStorageHelper::CompressFile(path);
    return backup.data.ends_with(packed.substr(packed.size() - 8));
}

void BringOver(const CloudSaveSlot& slot, const FetchedSave& fetched) {
    if (fetched.IsPlayed() && !CampaignLoader::CanExchange())
        return;
    KeepApart(fetched.Restored()->saveData.campaignName);
    for (const Ref<SaveFile>& replaced :
         SaveRetention::GetFilesToCleanUp(PersistenceManager::Instance()->AllSaveFiles(), fetched.Restored()))
        if (!WasShared(*replaced) || AccountSlots::Find(replaced->fileName))
            return AskAbout(slot, replaced);
    fetched.PutInPlace();
}

} // namespace

Task<> BackupRules::Settle(Ref<SaveFile>) {
    const Task<> settle = SettleSlots();
    co_await settle;
    const Task<> next = UploadNextStories();
    co_await next;
}

Task<> BackupRules::Synchronize(Ref<SaveFile>) {
    contested.clear();
    const Task<> settle = SettleSlots();
    co_await settle;
    const std::vector<CloudSaveSlot> slots = AccountSlots::All();
    for (const CloudSaveSlot& slot : slots) {
        const std::string path = slot.FileExists ? SaveFolder::PathOf(slot.OriginalFileName) : "";
        if (path.empty() || (std::filesystem::exists(path) && !slot.HasConflict))
            continue;
        const Task<CloudBackup> fetch = AccountSlots::Fetch(slot);
        const CloudBackup backup = co_await fetch;
        try {
            if (!slot.HasConflict)
                BringOver(slot, FetchedSave(slot, backup));
            else if (!IsCopyOf(path, backup))
                AskAbout(slot, DeviceSaves::Find(slot.OriginalFileName));
            else // fetched before, or sent by two devices
                SlotMemory::SetShared(slot, DeviceSaves::Find(slot.OriginalFileName));
        } catch (const std::exception& failure) {
            Log::Info(failure.what()); // the other slots may be sound
        }
    }
    const Task<> next = UploadNextStories();
    co_await next;
}

Task<> BackupRules::BackUp(Ref<SaveFile> saveFile) {
    const Task<> settle = SettleSlots(); // the save may have a slot that still holds the one it has replaced
    co_await settle;
    const CloudSaveSlot* own = AccountSlots::Find(saveFile->fileName);
    const CloudSaveSlot* place = FindPlace(*saveFile);
    const CloudSaveSlot* slot = place ? place : AccountSlots::FindEmpty();
    if (!slot)
        throw std::runtime_error("All places for saves in the cloud are taken");
    const Task<> work =
        own && own != slot ? AccountSlots::Empty(*slot) : AccountSlots::Upload(*slot, saveFile);
    co_await work;
    if (contested.erase(saveFile->fileName) == 0)
        co_return; // the next story would take the last slot from what the player has just put there
    const Task<> next = UploadNextStories(); // they have waited for the answer
    co_await next;
}

Task<> BackupRules::Restore(Ref<SaveFile> saveFile) {
    const Task<> read = AccountSlots::Read();
    co_await read;
    const CloudSaveSlot* place = FindPlace(*saveFile);
    if (!place)
        throw std::runtime_error("Cant find slot for file: " + saveFile->fileName);
    const CloudSaveSlot slot = *place;
    const Task<CloudBackup> fetch = AccountSlots::Fetch(slot);
    const CloudBackup backup = co_await fetch;
    FetchedSave(slot, backup).PutInPlace();
    contested.erase(saveFile->fileName);
    const Task<> settle = Settle(saveFile);
    co_await settle;
}

Task<> BackupRules::TakeOut(Ref<SaveFile> saveFile) {
    const Task<> read = AccountSlots::Read();
    co_await read;
    if (const CloudSaveSlot* slot = AccountSlots::Find(saveFile->fileName)) {
        const Task<> emptying = AccountSlots::Empty(*slot);
        co_await emptying;
    }
}

const CloudSaveSlot* BackupRules::FindConflict(const SaveFile& saveFile) {
    if (const auto place = contested.find(saveFile.fileName); place != contested.end())
        for (const CloudSaveSlot& slot : AccountSlots::All())
            if (slot.FileExists && slot.StoragePath == place->second)
                return &slot;
    return nullptr;
}

// The stories' scenes are numbered in the order of the stories.
Ref<SaveFile> BackupRules::FindNextStory(const CloudSaveSlot& slot) {
    const Ref<SaveFile> owner = DeviceSaves::FindOwner(slot);
    if (!owner || owner->saveData.saveFileType != SaveFileType::Autosave)
        return nullptr;
    for (const Ref<SaveFile>& autosave : DeviceSaves::AutosavesOf(owner->saveData.campaignName))
        if (autosave->saveData.sceneBuildIndex > owner->saveData.sceneBuildIndex &&
            !SlotMemory::HadCopy(*autosave) && !AccountSlots::Find(autosave->fileName))
            return autosave;
    return nullptr;
}
