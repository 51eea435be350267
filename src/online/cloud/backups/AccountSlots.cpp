#include "online/cloud/backups/AccountSlots.h"

#include "online/cloud/CloudStorageHelper.h"
#include "online/cloud/backups/DeviceSaves.h"
#include "online/cloud/backups/SlotMemory.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Texts.h"
#include "util/Log.h"

#include <algorithm>
#include <stdexcept>

namespace {

constexpr long long endOfDates = 253402300799; // of the year 9999, in Unix seconds

std::vector<CloudSaveSlot> slots;
std::string accountId; // whose they are; empty until they are read

void CheckPlayer(const std::string& player) {
    if (player != CloudDevice::User().id)
        throw std::runtime_error("Somebody else has signed in");
}

void Check(const CloudOutcome& outcome, const std::string& player) {
    if (!outcome.IsDone())
        throw std::runtime_error(outcome.text);
    CheckPlayer(player);
}

void Take(CloudSaveSlot& slot, const CloudBackup& backup) {
    slot.FileExists = true;
    slot.Version = ParseNumber<int>(backup.version).value_or(0);
    slot.OriginalFileName = backup.originalFileName;
    slot.UpdatedDate = UtcTime(std::chrono::seconds(std::clamp(backup.updated, 0LL, endOfDates)));
    if (SlotMemory::IsSent(slot))
        SlotMemory::SetShared(slot, DeviceSaves::FindOwner(slot));
    slot.HasConflict =
        DeviceSaves::Find(slot.OriginalFileName) && SlotMemory::SharedVersion(slot) != slot.Version;
}

// The server has confirmed a change, so the slots needn't be read again.
void Remember(const CloudSaveSlot& slot) {
    const auto place = std::ranges::find(slots, slot.StoragePath, &CloudSaveSlot::StoragePath);
    if (place != slots.end())
        *place = slot;
}

} // namespace

std::vector<CloudSaveSlot> AccountSlots::Make() {
    std::vector<CloudSaveSlot> made;
    for (int number = 0; number < CloudSaveSlots::maxUploadedSaveFileCount; ++number)
        made.push_back({.StoragePath = "Save_" + std::to_string(number) + ".gz",
                        .PlayerPrefsRef = "SaveVersion_" + std::to_string(number),
                        .OriginalFileName = "",
                        .UpdatedDate = {}});
    return made;
}

const std::vector<CloudSaveSlot>& AccountSlots::All() {
    return slots;
}

bool AccountSlots::AreRead() {
    return accountId == CloudDevice::User().id;
}

void AccountSlots::ForgetOthers() {
    if (!AreRead())
        slots.clear();
}

const CloudSaveSlot* AccountSlots::Find(const std::string& fileName) {
    const auto found = std::ranges::find_if(slots, [&](const CloudSaveSlot& slot) {
        return slot.FileExists && slot.OriginalFileName == fileName;
    });
    return found == slots.end() ? nullptr : &*found;
}

const CloudSaveSlot* AccountSlots::FindEmpty() {
    const auto found = std::ranges::find(slots, false, &CloudSaveSlot::FileExists);
    return found == slots.end() ? nullptr : &*found;
}

Task<> AccountSlots::Read() {
    const std::string player = CloudDevice::User().id;
    const CloudAnswer<std::vector<CloudBackup>> answer = co_await CloudDevice::ListBackups();
    Check(answer, player);
    std::vector<CloudSaveSlot> read = Make();
    for (CloudSaveSlot& slot : read)
        for (const CloudBackup& backup : answer.value)
            if (backup.name == slot.StoragePath)
                Take(slot, backup);
    slots = std::move(read);
    accountId = player;
}

Task<> AccountSlots::Upload(CloudSaveSlot slot, Ref<SaveFile> saveFile) {
    std::string data = CloudStorageHelper::CompressFile(saveFile->path);
    slot.FileExists = true;
    slot.Version = std::max(slot.Version, SlotMemory::SharedVersion(slot)) + 1;
    slot.OriginalFileName = saveFile->fileName;
    slot.HasConflict = false;
    SlotMemory::SetSent(slot, saveFile);
    CloudBackup backup{.name = slot.StoragePath,
                       .version = std::to_string(slot.Version),
                       .originalFileName = slot.OriginalFileName,
                       .data = std::move(data)};
    const std::string player = CloudDevice::User().id;
    const CloudOutcome outcome = co_await CloudDevice::PutBackup(std::move(backup));
    if (outcome.IsRefused(CloudOutcome::WrongValue)) { // it may be too large, and the other saves sound
        CheckPlayer(player);
        Log::Info(outcome.text);
        co_return;
    }
    Check(outcome, player);
    SlotMemory::SetShared(slot, DeviceSaves::FindOwner(slot));
    slot.UpdatedDate = Time::Utc();
    Remember(slot);
}

Task<> AccountSlots::Empty(CloudSaveSlot slot) {
    const std::string player = CloudDevice::User().id;
    const CloudOutcome outcome = co_await CloudDevice::DeleteBackup(slot.StoragePath);
    Check(outcome, player);
    SlotMemory::SetEmpty(slot);
    slot.FileExists = false;
    slot.OriginalFileName.clear();
    Remember(slot);
}

Task<CloudBackup> AccountSlots::Fetch(CloudSaveSlot slot) {
    const std::string player = CloudDevice::User().id;
    const CloudAnswer<CloudBackup> answer = co_await CloudDevice::FetchBackup(slot.StoragePath);
    Check(answer, player);
    co_return answer.value;
}
