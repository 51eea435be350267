#include "online/cloud/CloudSaveSlots.h"

#include "core/saves/PersistenceManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "core/startup/GameManager.h"
#include "core/util/Log.h"
#include "core/util/PlayerPrompt.h"
#include "core/util/TimestampExtensions.h"
#include "online/cloud/CloudStorageHelper.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"
#include "ui/screens/SaveConflictPrompt.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <utility>

namespace {

constexpr std::size_t largestSave = 64 * 1024 * 1024;

enum class Kind { Initialize, Upload, Download, Delete };

struct Operation {
    Kind kind;
    Ref<SaveFile> saveFile = {};
    std::function<void()> callback = {};
};

std::vector<CloudSaveSlot> slots;
std::string accountId; // whose slots these are; empty until they are read
std::deque<Operation> operations;
int runningGeneration = -1; // of the tasks among which the operations run

Event<> onInitializationCompleted;
Event<const Ref<SaveFile>&> onUploadCompleted;
Event<const Ref<SaveFile>&> onDownloadCompleted;
Event<const Ref<SaveFile>&> onDeleteCompleted;

bool HasAccount() {
    return CloudDevice::HasUser() && !CloudDevice::IsGuest();
}

CloudSaveSlot* FindSlot(const std::string& fileName) {
    const auto found = std::ranges::find_if(slots, [&](const CloudSaveSlot& slot) {
        return slot.FileExists && slot.OriginalFileName == fileName;
    });
    return found == slots.end() ? nullptr : &*found;
}

CloudSaveSlot* FindEmptySlot() {
    const auto found = std::ranges::find(slots, false, &CloudSaveSlot::FileExists);
    return found == slots.end() ? nullptr : &*found;
}

Ref<SaveFile> FindLocal(const std::string& fileName) {
    for (const Ref<SaveFile>& saveFile : PersistenceManager::Instance()->AllSaveFiles())
        if (saveFile->fileName == fileName)
            return saveFile;
    return nullptr;
}

int DeviceVersion(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::GetInt(slot.PlayerPrefsRef);
}

void SetDeviceVersion(const CloudSaveSlot& slot, int version) {
    LocalPlayerSettings::SetInt(slot.PlayerPrefsRef, version);
    LocalPlayerSettings::Save();
}

// An upload whose answer was lost: it may have arrived.
std::string SentKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_sent";
}

void Take(CloudSaveSlot& slot, const CloudBackup& backup) {
    slot.FileExists = true;
    slot.Version = ParseNumber<int>(backup.version).value_or(0);
    slot.OriginalFileName = backup.originalFileName;
    slot.UpdatedDate = UtcTime(std::chrono::seconds(backup.updated));
    if (LocalPlayerSettings::GetInt(SentKey(slot)) == slot.Version && DeviceVersion(slot) != slot.Version)
        SetDeviceVersion(slot, slot.Version);
    slot.HasConflict = FindLocal(slot.OriginalFileName) && DeviceVersion(slot) != slot.Version;
}

// Throws when the server doesn't answer: what it has is unknown then.
Task<> ReadSlots() {
    const std::string player = CloudDevice::User().id;
    const CloudAnswer<std::vector<CloudBackup>> answer = co_await CloudDevice::ListBackups();
    if (!answer.IsDone())
        throw std::runtime_error(answer.text);
    if (player != CloudDevice::User().id)
        throw std::runtime_error("Somebody else has signed in");
    std::vector<CloudSaveSlot> read(CloudSaveSlots::maxUploadedSaveFileCount);
    for (std::size_t i = 0; i < read.size(); ++i) {
        read[i].StoragePath = "Save_" + std::to_string(i) + ".gz";
        read[i].PlayerPrefsRef = "SaveVersion_" + std::to_string(i);
        for (const CloudBackup& backup : answer.value)
            if (backup.name == read[i].StoragePath)
                Take(read[i], backup);
    }
    slots = std::move(read);
    accountId = player;
}

// --- the operations

// What took its place on this device takes over its backup.
void KeepBackupOf(const Ref<SaveFile>& restored) {
    if (FindLocal(restored->fileName))
        return;
    const SaveData& gone = restored->saveData;
    for (const Ref<SaveFile>& kept : PersistenceManager::Instance()->AllSaveFiles()) {
        const SaveData& save = kept->saveData;
        const bool isTurn = gone.saveFileType != SaveFileType::TurnSave || save.turnNo == gone.turnNo;
        if (save.saveFileType == gone.saveFileType && save.campaignName == gone.campaignName && isTurn) {
            CloudSaveSlots::Upload(kept);
            return;
        }
    }
}

// Fetched, unpacked and read as a save before it takes the place of the device's copy.
Task<> Restore(CloudSaveSlot slot) {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const std::string path = saves->GetFilePath(slot.OriginalFileName);
    if (path.empty())
        throw std::runtime_error("The copy in the cloud has no name of a save");
    const CloudAnswer<CloudBackup> answer = co_await CloudDevice::FetchBackup(slot.StoragePath);
    if (!answer.IsDone())
        throw std::runtime_error(answer.text);
    const std::string content = CloudStorageHelper::Decompress(answer.value.data, largestSave);
    const std::string trial = Device::DataFolder() + "/Cloud/" + slot.OriginalFileName;
    Files::Replace(trial, content);
    Ref<SaveFile> restored;
    try {
        restored = saves->GetSaveFileFromPath(trial);
    } catch (...) {
        Files::Delete(trial);
        throw;
    }
    Files::Delete(trial);
    if (restored->saveData.saveFileType == SaveFileType::Active)
        throw std::runtime_error("The copy in the cloud is no save that can be restored");
    if (const FileResult result = Files::Replace(path, content); !result)
        throw std::runtime_error("The save can't be written: " + result.text);
    restored->path = path;
    if (const Ref<SaveFile> local = FindLocal(slot.OriginalFileName))
        saves->ForgetSaveFile(local);
    SetDeviceVersion(slot, ParseNumber<int>(answer.value.version).value_or(slot.Version));
    saves->AddSaveFile(restored);
    KeepBackupOf(restored);
}

Task<> InitializeNow(Operation) {
    const Task<> read = ReadSlots();
    co_await read;
    const std::vector<CloudSaveSlot> found = slots;
    for (const CloudSaveSlot& slot : found) {
        const std::string path =
            slot.FileExists ? PersistenceManager::Instance()->GetFilePath(slot.OriginalFileName) : "";
        if (path.empty())
            continue;
        if (!std::filesystem::exists(path)) {
            const Task<> restore = Restore(slot);
            co_await restore;
        } else if (slot.HasConflict) {
            const LocalTime updated = TimestampExtensions::ToLocalTime(slot.UpdatedDate);
            GameManager::OnReady(PersistenceManager::Instance(),
                                 [saveFile = FindLocal(slot.OriginalFileName), updated] {
                                     SaveConflictPrompt::Ask(saveFile, updated);
                                 });
        }
    }
}

Task<CloudOutcome> Put(const CloudSaveSlot& slot, int version, const SaveFile& saveFile) {
    return CloudDevice::PutBackup({.name = slot.StoragePath,
                                   .version = std::to_string(version),
                                   .originalFileName = saveFile.fileName,
                                   .data = CloudStorageHelper::CompressFile(saveFile.path)});
}

// Into the slot that it has, or that of a save which goes with the next step of the queue, or an empty one.
Task<> UploadTo(std::string replacedFileName, Ref<SaveFile> saveFile) {
    const Task<> read = ReadSlots();
    co_await read;
    const CloudSaveSlot* found = FindSlot(saveFile->fileName);
    if (!found)
        found = FindSlot(replacedFileName);
    if (!found)
        found = FindEmptySlot();
    if (!found)
        throw std::runtime_error("All places for saves in the cloud are taken");
    const CloudSaveSlot slot = *found;
    const int version = std::max(slot.Version, DeviceVersion(slot)) + 1;
    LocalPlayerSettings::SetInt(SentKey(slot), version);
    LocalPlayerSettings::Save();
    const Task<CloudOutcome> put = Put(slot, version, *saveFile);
    const CloudOutcome outcome = co_await put;
    if (!outcome.IsDone())
        throw std::runtime_error(outcome.text);
    SetDeviceVersion(slot, version);
    const Task<> reread = ReadSlots();
    co_await reread;
}

Task<> UploadNow(Operation operation) {
    return UploadTo("", operation.saveFile);
}

Task<> DownloadNow(Operation operation) {
    const Task<> read = ReadSlots();
    co_await read;
    const CloudSaveSlot* slot = FindSlot(operation.saveFile->fileName);
    if (!slot)
        throw std::runtime_error("Cant find slot for file: " + operation.saveFile->fileName);
    const Task<> restore = Restore(*slot);
    co_await restore;
    const Task<> reread = ReadSlots();
    co_await reread;
}

Task<> DeleteNow(Operation operation) {
    const std::string fileName = operation.saveFile->fileName;
    // What replaces it takes its slot in one step.
    if (!operations.empty() && operations.front().kind == Kind::Upload) {
        const Operation next = operations.front();
        operations.pop_front();
        std::exception_ptr failure;
        try {
            const Task<> upload = UploadTo(fileName, next.saveFile);
            co_await upload;
        } catch (...) {
            failure = std::current_exception();
        }
        onUploadCompleted.Raise(next.saveFile);
        if (failure)
            std::rethrow_exception(failure);
    }
    const Task<> read = ReadSlots();
    co_await read;
    const CloudSaveSlot* slot = FindSlot(fileName);
    if (!slot)
        co_return;
    const CloudOutcome outcome = co_await CloudDevice::DeleteBackup(slot->StoragePath);
    if (!outcome.IsDone())
        throw std::runtime_error(outcome.text);
    const Task<> reread = ReadSlots();
    co_await reread;
}

Task<> Perform(Operation operation) {
    switch (operation.kind) {
    case Kind::Initialize:
        return InitializeNow(operation);
    case Kind::Upload:
        return UploadNow(operation);
    case Kind::Download:
        return DownloadNow(operation);
    case Kind::Delete:
        break;
    }
    return DeleteNow(operation);
}

void Complete(const Operation& operation) {
    switch (operation.kind) {
    case Kind::Initialize:
        onInitializationCompleted.Raise();
        break;
    case Kind::Upload:
        onUploadCompleted.Raise(operation.saveFile);
        break;
    case Kind::Download:
        onDownloadCompleted.Raise(operation.saveFile);
        break;
    case Kind::Delete:
        onDeleteCompleted.Raise(operation.saveFile);
        break;
    }
    if (operation.callback)
        operation.callback();
}

// One at a time, in the order of calls.
Task<> RunOperations() {
    co_await Milliseconds{0};
    while (!operations.empty()) {
        const Operation operation = operations.front();
        operations.pop_front();
        if (HasAccount()) {
            try {
                const Task<> work = Perform(operation);
                co_await work;
            } catch (const std::exception& failure) {
                Log::Info(failure.what());
                if (operation.kind == Kind::Download) // only players ask for it
                    PlayerPrompt::Warn("The save was not fetched",
                                       std::string(failure.what()) + "<br>The copy on this device is kept.");
            }
        }
        Complete(operation);
    }
    runningGeneration = -1;
}

void Enqueue(Operation operation) {
    // A program that has ended left its operations behind.
    if (runningGeneration != RunningTask::Generation())
        operations.clear();
    const bool isKnown = std::ranges::any_of(operations, [&](const Operation& known) {
        return known.kind == operation.kind && known.saveFile == operation.saveFile && !operation.callback;
    });
    if (!isKnown)
        operations.push_back(std::move(operation));
    if (std::exchange(runningGeneration, RunningTask::Generation()) != RunningTask::Generation())
        RunOperations();
}

bool CanTransfer(const Ref<SaveFile>& saveFile) {
    if (!HasAccount())
        return false;
    if (CloudSaveSlots::IsSaveFileTypeValid(saveFile))
        return true;
    Console::Error("Incorrect save file type: Active");
    return false;
}

} // namespace

void CloudSaveSlots::Initialize() {
    if (accountId != CloudDevice::User().id)
        slots.clear();
    if (HasAccount())
        Enqueue({.kind = Kind::Initialize});
}

const std::vector<CloudSaveSlot>& CloudSaveSlots::Slots() {
    return slots;
}

bool CloudSaveSlots::IsInitialized() {
    return HasAccount() && accountId == CloudDevice::User().id;
}

bool CloudSaveSlots::IsSaveFileUploaded(const Ref<SaveFile>& saveFile) {
    return saveFile && IsInitialized() && IsSaveFileTypeValid(saveFile) && FindSlot(saveFile->fileName);
}

bool CloudSaveSlots::IsSaveFileTypeValid(const Ref<SaveFile>& saveFile) {
    return saveFile->saveData.saveFileType != SaveFileType::Active;
}

int CloudSaveSlots::UploadedPlayerSelectedSaveCount() {
    if (!HasAccount())
        return -1;
    return IsInitialized() ? static_cast<int>(std::ranges::count(slots, true, &CloudSaveSlot::FileExists))
                           : 0;
}

void CloudSaveSlots::Upload(const Ref<SaveFile>& saveFile) {
    if (CanTransfer(saveFile))
        Enqueue({.kind = Kind::Upload, .saveFile = saveFile});
}

void CloudSaveSlots::Download(const Ref<SaveFile>& saveFile, std::function<void()> callback) {
    if (CanTransfer(saveFile))
        Enqueue({.kind = Kind::Download, .saveFile = saveFile, .callback = std::move(callback)});
}

void CloudSaveSlots::Delete(const Ref<SaveFile>& saveFile) {
    if (HasAccount() && IsSaveFileTypeValid(saveFile))
        Enqueue({.kind = Kind::Delete, .saveFile = saveFile});
}

Event<>& CloudSaveSlots::OnInitializationCompleted() {
    return onInitializationCompleted;
}
Event<const Ref<SaveFile>&>& CloudSaveSlots::OnUploadCompleted() {
    return onUploadCompleted;
}
Event<const Ref<SaveFile>&>& CloudSaveSlots::OnDownloadCompleted() {
    return onDownloadCompleted;
}
Event<const Ref<SaveFile>&>& CloudSaveSlots::OnDeleteCompleted() {
    return onDeleteCompleted;
}
