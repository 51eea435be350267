#include "online/cloud/CloudSaveSlots.h"

#include "core/saves/PersistenceManager.h"
#include "core/saves/SaveRetention.h"
#include "core/settings/LocalPlayerSettings.h"
#include "core/startup/GameManager.h"
#include "core/util/EventsHelper.h"
#include "core/util/Log.h"
#include "core/util/TimestampExtensions.h"
#include "online/cloud/CloudStorageHelper.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Files.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/QuietMoment.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/screens/PlayerPrompt.h"
#include "ui/screens/SaveConflictPrompt.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <map>
#include <utility>

namespace {

constexpr std::size_t largestSave = 64 * 1024 * 1024;
constexpr long long endOfDates = 253402300799; // of the year 9999, in Unix seconds

enum class Kind { Initialize, Upload, Download, Delete, Settle };

struct Operation {
    Kind kind;
    std::string player = {}; // whose account it is for
    Ref<SaveFile> saveFile = {};
    Ref<SaveFile> successor = {}; // took its place on this device
    std::function<void()> callback = {};
};

std::vector<CloudSaveSlot> slots;
std::string accountId;                        // whose slots these are; empty until they are read
std::map<std::string, std::string> contested; // saves here, and the slot with another device's in their place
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

// Where the copy of that save belongs: another device's may lie there.
const CloudSaveSlot* FindPlace(const std::string& fileName) {
    const auto place = contested.find(fileName);
    const auto found = place == contested.end()
                           ? slots.end()
                           : std::ranges::find(slots, place->second, &CloudSaveSlot::StoragePath);
    return found == slots.end() || !found->FileExists ? FindSlot(fileName) : &*found;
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

// As they are before the server has answered.
std::vector<CloudSaveSlot> MakeSlots() {
    std::vector<CloudSaveSlot> made;
    for (int number = 0; number < CloudSaveSlots::maxUploadedSaveFileCount; ++number)
        made.push_back({.StoragePath = "Save_" + std::to_string(number) + ".gz",
                        .PlayerPrefsRef = "SaveVersion_" + std::to_string(number),
                        .OriginalFileName = "",
                        .UpdatedDate = {}});
    return made;
}

// --- what this device remembers of a slot while the server is out of reach, all of the player who is signed
// in

int DeviceVersion(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::GetInt(slot.PlayerPrefsRef);
}

std::string Copy(int version, const std::string& fileName) {
    return CloudDevice::User().id + " " + std::to_string(version) + " " + fileName;
}

// The copy that was last the same here and there.
std::string SharedKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_shared";
}

// An upload without an answer: it may have arrived.
std::string SentKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_unanswered";
}

// The save here whose copy it is to be: another one may have taken the place of what was sent, or none.
std::string OwnerKey(const CloudSaveSlot& slot) {
    return slot.PlayerPrefsRef + "_owner";
}

std::string Owner(const std::string& fileName) {
    return CloudDevice::User().id + " " + fileName;
}

bool IsOwner(const CloudSaveSlot& slot, const SaveFile& saveFile) {
    return LocalPlayerSettings::GetString(OwnerKey(slot)) == Owner(saveFile.fileName);
}

Ref<SaveFile> FindOwner(const CloudSaveSlot& slot) {
    for (const Ref<SaveFile>& saveFile : PersistenceManager::Instance()->AllSaveFiles())
        if (IsOwner(slot, *saveFile))
            return saveFile;
    return nullptr;
}

std::vector<Ref<SaveFile>> AutosavesOfCampaign(const SaveFile& autosave) {
    std::vector<Ref<SaveFile>> saves = PersistenceManager::Instance()->AllSaveFiles();
    std::erase_if(saves, [&autosave](const Ref<SaveFile>& saveFile) {
        return saveFile->saveData.saveFileType != SaveFileType::Autosave ||
               saveFile->saveData.campaignName != autosave.saveData.campaignName;
    });
    return saves;
}

// Which evening the campaign has come to once that one is in its place here.
Ref<SaveFile> FindNewest(const Ref<SaveFile>& restored) {
    std::vector<Ref<SaveFile>> saves = AutosavesOfCampaign(*restored);
    for (const Ref<SaveFile>& replaced : SaveRetention::GetFilesToCleanUp(saves, restored))
        std::erase(saves, replaced);
    saves.push_back(restored);
    SaveRetention::SortNewestFirst(saves);
    return saves.front();
}

// Set once that evening was in the cloud, or another of the same story of its campaign. Each story has its
// scene, also while it only begins.
std::string CopiedKey(const SaveFile& saveFile) {
    const SaveData& save = saveFile.saveData;
    return "SaveCopied_" + CloudDevice::User().id + " " +
           (save.saveFileType == SaveFileType::Autosave
                ? save.campaignName + " " + std::to_string(save.sceneBuildIndex)
                : saveFile.fileName);
}

// The next story of the campaign in that slot: scenes stand in the order of their stories. What the player
// took out of the cloud stays out.
Ref<SaveFile> FindNextStory(const CloudSaveSlot& slot) {
    const Ref<SaveFile> owner = FindOwner(slot);
    if (!owner || owner->saveData.saveFileType != SaveFileType::Autosave)
        return nullptr;
    const std::vector<Ref<SaveFile>> saves = AutosavesOfCampaign(*owner);
    const auto found = std::ranges::find_if(saves, [&owner](const Ref<SaveFile>& autosave) {
        return autosave->saveData.sceneBuildIndex > owner->saveData.sceneBuildIndex &&
               !LocalPlayerSettings::HasKey(CopiedKey(*autosave)) && !FindSlot(autosave->fileName);
    });
    return found == saves.end() ? nullptr : *found;
}

void SetShared(const CloudSaveSlot& slot, int version, const std::string& fileName) {
    LocalPlayerSettings::SetInt(slot.PlayerPrefsRef, version);
    LocalPlayerSettings::SetString(SharedKey(slot), Copy(version, fileName));
    LocalPlayerSettings::DeleteKey(SentKey(slot));
    LocalPlayerSettings::Save();
}

void SetOwner(const CloudSaveSlot& slot, const Ref<SaveFile>& saveFile) {
    LocalPlayerSettings::SetString(OwnerKey(slot), Owner(saveFile ? saveFile->fileName : ""));
    if (saveFile)
        LocalPlayerSettings::SetInt(CopiedKey(*saveFile), 1);
    LocalPlayerSettings::Save();
}

// Whoever replaced its copy had it.
bool WasShared(const std::string& fileName) {
    return std::ranges::any_of(slots, [&fileName](const CloudSaveSlot& slot) {
        return LocalPlayerSettings::GetString(SharedKey(slot)) == Copy(DeviceVersion(slot), fileName);
    });
}

bool IsChangedElsewhere(const CloudSaveSlot& slot) {
    return LocalPlayerSettings::GetString(SharedKey(slot)) != Copy(slot.Version, slot.OriginalFileName);
}

void Take(CloudSaveSlot& slot, const CloudBackup& backup) {
    slot.FileExists = true;
    slot.Version = ParseNumber<int>(backup.version).value_or(0);
    slot.OriginalFileName = backup.originalFileName;
    slot.UpdatedDate = UtcTime(std::chrono::seconds(std::clamp(backup.updated, 0LL, endOfDates)));
    if (LocalPlayerSettings::GetString(SentKey(slot)) == Copy(slot.Version, slot.OriginalFileName))
        SetShared(slot, slot.Version, slot.OriginalFileName);
    slot.HasConflict = FindLocal(slot.OriginalFileName) && DeviceVersion(slot) != slot.Version;
}

// Ends an operation that has failed, and one whose player has left: what follows would be done to the next
// one's account.
void Check(const CloudOutcome& outcome, const std::string& player) {
    if (!outcome.IsDone())
        throw std::runtime_error(outcome.text);
    if (player != CloudDevice::User().id)
        throw std::runtime_error("Somebody else has signed in");
}

Task<> ReadSlots() {
    const std::string player = CloudDevice::User().id;
    const CloudAnswer<std::vector<CloudBackup>> answer = co_await CloudDevice::ListBackups();
    Check(answer, player);
    std::vector<CloudSaveSlot> read = MakeSlots();
    for (CloudSaveSlot& slot : read)
        for (const CloudBackup& backup : answer.value)
            if (backup.name == slot.StoragePath)
                Take(slot, backup);
    slots = std::move(read);
    accountId = player;
}

// As the server has it after it has said yes.
void Remember(const CloudSaveSlot& slot) {
    const auto place = std::ranges::find(slots, slot.StoragePath, &CloudSaveSlot::StoragePath);
    if (place != slots.end())
        *place = slot;
}

// --- the operations

Task<> UploadTo(CloudSaveSlot slot, Ref<SaveFile> saveFile) {
    CloudBackup backup{.name = slot.StoragePath,
                       .version = "",
                       .originalFileName = saveFile->fileName,
                       .data = CloudStorageHelper::CompressFile(saveFile->path)};
    const int version = std::max(slot.Version, DeviceVersion(slot)) + 1;
    backup.version = std::to_string(version);
    LocalPlayerSettings::SetString(SentKey(slot), Copy(version, saveFile->fileName));
    SetOwner(slot, saveFile);
    const std::string player = CloudDevice::User().id;
    const CloudOutcome outcome = co_await CloudDevice::PutBackup(std::move(backup));
    Check(outcome, player);
    SetShared(slot, version, saveFile->fileName);
    slot.FileExists = true;
    slot.Version = version;
    slot.OriginalFileName = saveFile->fileName;
    slot.UpdatedDate = Time::Utc();
    slot.HasConflict = false;
    Remember(slot);
}

Task<> Empty(CloudSaveSlot slot) {
    const std::string player = CloudDevice::User().id;
    const CloudOutcome outcome = co_await CloudDevice::DeleteBackup(slot.StoragePath);
    Check(outcome, player);
    LocalPlayerSettings::DeleteKey(SharedKey(slot));
    LocalPlayerSettings::DeleteKey(SentKey(slot));
    LocalPlayerSettings::Save();
    slot.FileExists = false;
    slot.OriginalFileName.clear();
    Remember(slot);
}

// Where one story of a campaign is backed up, the next one is, too: in a slot of its own or, if none is free,
// in that one's. What another device has sent comes over first: it may have begun the same story.
Task<> UploadNextStories() {
    const std::vector<CloudSaveSlot> found = slots;
    const auto isElsewhere = [](const CloudSaveSlot& slot) {
        return slot.FileExists && !FindLocal(slot.OriginalFileName);
    };
    if (std::ranges::any_of(found, isElsewhere))
        co_return;
    for (const CloudSaveSlot& slot : found) {
        const Ref<SaveFile> next = slot.FileExists ? FindNextStory(slot) : nullptr;
        if (!next)
            continue;
        const CloudSaveSlot* free = FindEmptySlot();
        const Task<> upload = UploadTo(free ? *free : slot, next);
        co_await upload;
    }
}

// The server learns what became of backed-up saves here. What another device has changed meanwhile is left
// alone.
Task<> SettleSlots() {
    const Task<> read = ReadSlots();
    co_await read;
    const std::vector<CloudSaveSlot> found = slots;
    for (const CloudSaveSlot& slot : found) {
        const std::string owner = LocalPlayerSettings::GetString(OwnerKey(slot));
        const bool isDone = slot.FileExists
                                ? IsChangedElsewhere(slot) || owner == Owner(slot.OriginalFileName)
                                : !LocalPlayerSettings::HasKey(SentKey(slot));
        if (isDone)
            continue;
        const Ref<SaveFile> successor = FindOwner(slot);
        if (successor && !FindSlot(successor->fileName)) {
            const Task<> upload = UploadTo(slot, successor);
            co_await upload;
        } else if (successor || owner == Owner("")) {
            const Task<> emptying = Empty(slot);
            co_await emptying;
        }
    }
}

Task<> SettleNow() {
    const Task<> settle = SettleSlots();
    co_await settle;
    const Task<> next = UploadNextStories();
    co_await next;
}

// Read as a save before it takes the place of the device's copy.
Ref<SaveFile> Unpack(const CloudSaveSlot& slot, const CloudBackup& backup) {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const std::string path = saves->GetFilePath(slot.OriginalFileName);
    if (path.empty())
        throw std::runtime_error("The copy in the cloud has no name of a save");
    SaveData record =
        saves->GetSaveLoadMethod().LoadData(CloudStorageHelper::Decompress(backup.data, largestSave));
    if (record.saveFileType == SaveFileType::Active)
        throw std::runtime_error("The copy in the cloud is no save that can be restored");
    return MakeShared<SaveFile>(path, slot.OriginalFileName, std::move(record));
}

// An autosave of the campaign that "Continue" leads to.
bool IsPlayed(const SaveData& save) {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    return save.saveFileType == SaveFileType::Autosave && saves->HasActiveSaveFile() &&
           saves->ActiveSaveFile()->saveData.campaignName == save.campaignName;
}

// "Continue" leads to it from now on: it takes the place of what is played, or is a newer evening.
bool IsContinued(const Ref<SaveFile>& restored) {
    const SaveData& save = restored->saveData;
    const Ref<SaveFile>& active = PersistenceManager::Instance()->ActiveSaveFile();
    return IsPlayed(save) &&
           (active->saveData.currentStoryPack == save.currentStoryPack || FindNewest(restored) == restored);
}

// Somebody else may have played here, and given a campaign the same name.
void LeaveOutOthers(const Ref<SaveFile>& restored) {
    if (restored->saveData.saveFileType == SaveFileType::Autosave &&
        !LocalPlayerSettings::HasKey(CopiedKey(*restored)))
        for (const Ref<SaveFile>& autosave : AutosavesOfCampaign(*restored))
            LocalPlayerSettings::SetInt(CopiedKey(*autosave), 1);
}

void PutInPlace(const CloudSaveSlot& slot, const CloudBackup& backup, const Ref<SaveFile>& restored) {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const bool isActive = IsContinued(restored);
    if (isActive && !CampaignLoader::CanExchange())
        throw std::runtime_error("This campaign is being played.");
    if (isActive && !CampaignLoader::Exchange(FindNewest(restored)))
        return;
    const std::string content = CloudStorageHelper::Decompress(backup.data, largestSave);
    if (const FileResult result = Files::Replace(restored->path, content); !result)
        throw std::runtime_error("The save can't be written: " + result.text);
    if (isActive && PersistenceManager::IsOfNewerVersion(restored->saveData))
        Files::KeepCopy(restored->path, CampaignLoader::newerFolder);
    if (const Ref<SaveFile> local = FindLocal(restored->fileName))
        saves->ForgetSaveFile(local);
    SetShared(slot, ParseNumber<int>(backup.version).value_or(slot.Version), restored->fileName);
    LeaveOutOthers(restored);
    SetOwner(slot, restored);
    saves->AddSaveFile(restored);
}

Task<CloudBackup> Fetch(CloudSaveSlot slot) {
    const std::string player = CloudDevice::User().id;
    const CloudAnswer<CloudBackup> answer = co_await CloudDevice::FetchBackup(slot.StoragePath);
    Check(answer, player);
    co_return answer.value;
}

// Once about each save: the answer belongs to one copy. Another one is asked about at the next start.
void AskAbout(const CloudSaveSlot& slot, const Ref<SaveFile>& saveFile) {
    if (!contested.emplace(saveFile->fileName, slot.StoragePath).second)
        return;
    const LocalTime updated = TimestampExtensions::ToLocalTime(slot.UpdatedDate);
    GameManager::OnReady(PersistenceManager::Instance(),
                         [saveFile, updated] { SaveConflictPrompt::Ask(saveFile, updated); });
}

// What would replace a save that has gone on here, or has a copy of its own, is the player's to decide.
// Nothing comes into a campaign while it is played: whoever is about to begin that story would replace it.
void BringOver(const CloudSaveSlot& slot, const CloudBackup& backup) {
    const Ref<SaveFile> restored = Unpack(slot, backup);
    if (IsPlayed(restored->saveData) && !CampaignLoader::CanExchange())
        return;
    const std::vector<Ref<SaveFile>> replaced =
        SaveRetention::GetFilesToCleanUp(PersistenceManager::Instance()->AllSaveFiles(), restored);
    const auto rival = std::ranges::find_if(replaced, [](const Ref<SaveFile>& saveFile) {
        return !WasShared(saveFile->fileName) || FindSlot(saveFile->fileName);
    });
    if (rival == replaced.end())
        PutInPlace(slot, backup, restored);
    else
        AskAbout(slot, *rival);
}

Task<> InitializeNow(Operation) {
    contested.clear();
    const Task<> settle = SettleSlots();
    co_await settle;
    const std::vector<CloudSaveSlot> found = slots;
    for (const CloudSaveSlot& slot : found) {
        const std::string path =
            slot.FileExists ? PersistenceManager::Instance()->GetFilePath(slot.OriginalFileName) : "";
        if (path.empty())
            continue;
        if (std::filesystem::exists(path)) {
            if (slot.HasConflict)
                AskAbout(slot, FindLocal(slot.OriginalFileName));
            continue;
        }
        const Task<CloudBackup> fetch = Fetch(slot);
        const CloudBackup backup = co_await fetch;
        try {
            BringOver(slot, backup);
        } catch (const std::exception& failure) {
            Log::Info(failure.what()); // the other slots may be sound
        }
    }
    const Task<> next = UploadNextStories();
    co_await next;
}

Task<> UploadNow(Operation operation) {
    const Task<> settle = SettleSlots(); // what it replaced may still lie in its slot
    co_await settle;
    const std::string& fileName = operation.saveFile->fileName;
    const CloudSaveSlot* own = FindSlot(fileName);
    const CloudSaveSlot* place = FindPlace(fileName);
    const CloudSaveSlot* slot = place ? place : FindEmptySlot();
    if (!slot)
        throw std::runtime_error("All places for saves in the cloud are taken");
    const Task<> work = own && own != slot ? Empty(*slot) : UploadTo(*slot, operation.saveFile);
    co_await work;
    contested.erase(fileName);
}

Task<> DownloadNow(Operation operation) {
    const Task<> read = ReadSlots();
    co_await read;
    const std::string& fileName = operation.saveFile->fileName;
    const CloudSaveSlot* found = FindPlace(fileName);
    if (!found)
        throw std::runtime_error("Cant find slot for file: " + fileName);
    const CloudSaveSlot slot = *found;
    const Task<CloudBackup> fetch = Fetch(slot);
    const CloudBackup backup = co_await fetch;
    PutInPlace(slot, backup, Unpack(slot, backup));
    contested.erase(fileName);
    const Task<> reread = ReadSlots();
    co_await reread;
}

Task<> DeleteNow(Operation operation) {
    const Task<> read = ReadSlots();
    co_await read;
    if (const CloudSaveSlot* slot = FindSlot(operation.saveFile->fileName)) {
        const Task<> emptying = Empty(*slot);
        co_await emptying;
    }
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
        return DeleteNow(operation);
    case Kind::Settle:
        break;
    }
    return SettleNow();
}

// The next one runs, whatever fails on the screen.
void Complete(const Operation& operation) {
    switch (operation.kind) {
    case Kind::Initialize:
        EventsHelper::InvokeWithExceptionHandling(onInitializationCompleted);
        break;
    case Kind::Upload:
        EventsHelper::InvokeWithExceptionHandling(onUploadCompleted, operation.saveFile);
        break;
    case Kind::Download:
        EventsHelper::InvokeWithExceptionHandling(onDownloadCompleted, operation.saveFile);
        break;
    case Kind::Delete:
        EventsHelper::InvokeWithExceptionHandling(onDeleteCompleted, operation.saveFile);
        break;
    case Kind::Settle:
        if (operation.successor)
            EventsHelper::InvokeWithExceptionHandling(onUploadCompleted, operation.successor);
        else
            EventsHelper::InvokeWithExceptionHandling(onDeleteCompleted, operation.saveFile);
        break;
    }
    if (operation.callback)
        Completions::Call({operation.callback});
}

void TellOfFailedDownload(const std::string& reason) {
    QuietMoment::Await(Panels::Instance(), [reason] {
        PlayerPrompt::Warn("The save was not fetched", reason + "<br>The copy on this device is kept.");
    });
}

// One at a time, in the order of calls.
Task<> RunOperations() {
    co_await Milliseconds{0};
    while (!operations.empty()) {
        const Operation operation = operations.front();
        operations.pop_front();
        if (HasAccount() && operation.player == CloudDevice::User().id) {
            try {
                const Task<> work = Perform(operation);
                co_await work;
            } catch (const std::exception& failure) {
                Log::Info(failure.what());
                if (operation.kind == Kind::Download) // only players ask for it
                    TellOfFailedDownload(failure.what());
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
    operation.player = CloudDevice::User().id;
    const bool isKnown = std::ranges::any_of(operations, [&](const Operation& known) {
        return known.kind == operation.kind && known.player == operation.player &&
               known.saveFile == operation.saveFile && !operation.callback;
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

void CloudSaveSlots::Replace(const Ref<SaveFile>& gone, const Ref<SaveFile>& successor) {
    if (!HasAccount())
        return;
    for (const CloudSaveSlot& slot : MakeSlots()) {
        if (!IsOwner(slot, *gone))
            continue;
        LocalPlayerSettings::DeleteKey(CopiedKey(*gone));
        SetOwner(slot, successor);
        Enqueue({.kind = Kind::Settle, .saveFile = gone, .successor = successor});
    }
}

void CloudSaveSlots::FollowCampaign(const Ref<SaveFile>& added) {
    const auto isNext = [&added](const CloudSaveSlot& slot) { return FindNextStory(slot) == added; };
    if (HasAccount() && std::ranges::any_of(MakeSlots(), isNext))
        Enqueue({.kind = Kind::Settle, .saveFile = added, .successor = added});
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
