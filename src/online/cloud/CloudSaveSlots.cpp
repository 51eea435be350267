#include "online/cloud/CloudSaveSlots.h"

#include "online/cloud/backups/AccountSlots.h"
#include "online/cloud/backups/BackupQueue.h"
#include "online/cloud/backups/BackupRules.h"
#include "online/cloud/backups/SlotMemory.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Console.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/screens/QuietMoment.h"
#include "util/EventsHelper.h"

#include <algorithm>

namespace {

Event<> onInitializationCompleted;
Event<const Ref<SaveFile>&> onUploadCompleted;
Event<const Ref<SaveFile>&> onDownloadCompleted;
Event<const Ref<SaveFile>&> onDeleteCompleted;

std::function<void()> Tell(Event<const Ref<SaveFile>&>& event, const Ref<SaveFile>& saveFile) {
    return [&event, saveFile] { EventsHelper::InvokeWithExceptionHandling(event, saveFile); };
}

// Only players ask for it, so they learn why it has failed.
Task<> RestoreOrTell(Ref<SaveFile> saveFile) {
    try {
        const Task<> restore = BackupRules::Restore(saveFile);
        co_await restore;
    } catch (const std::exception& failure) {
        QuietMoment::Await(Panels::Instance(), [reason = std::string(failure.what())] {
            PlayerPrompt::Warn("The save was not fetched", reason + "<br>The copy on this device is kept.");
        });
        throw;
    }
}

const bool isListening = [] {
    PersistenceManager::OnSaveFileReplaced().Add(&CloudSaveSlots::Replace);
    PersistenceManager::OnSaveFileAdded().Add(&CloudSaveSlots::FollowCampaign);
    return true;
}();

bool CanTransfer(const Ref<SaveFile>& saveFile) {
    if (!CloudDevice::HasAccount())
        return false;
    if (CloudSaveSlots::IsSaveFileTypeValid(saveFile))
        return true;
    Console::Error("Incorrect save file type: Active");
    return false;
}

} // namespace

void CloudSaveSlots::Initialize() {
    AccountSlots::ForgetOthers();
    if (CloudDevice::HasAccount())
        BackupQueue::Add({.work = BackupRules::Synchronize, .onEnded = [] {
                              EventsHelper::InvokeWithExceptionHandling(onInitializationCompleted);
                          }});
}

const std::vector<CloudSaveSlot>& CloudSaveSlots::Slots() {
    return AccountSlots::All();
}

bool CloudSaveSlots::IsInitialized() {
    return CloudDevice::HasAccount() && AccountSlots::AreRead();
}

bool CloudSaveSlots::IsSaveFileUploaded(const Ref<SaveFile>& saveFile) {
    return saveFile && IsInitialized() && IsSaveFileTypeValid(saveFile) &&
           AccountSlots::Find(saveFile->fileName);
}

const CloudSaveSlot* CloudSaveSlots::FindConflict(const SaveFile& saveFile) {
    return BackupRules::FindConflict(saveFile);
}

bool CloudSaveSlots::IsSaveFileTypeValid(const Ref<SaveFile>& saveFile) {
    return saveFile->saveData.saveFileType != SaveFileType::Active;
}

int CloudSaveSlots::UploadedPlayerSelectedSaveCount() {
    if (!CloudDevice::HasAccount())
        return -1;
    return IsInitialized() ? static_cast<int>(std::ranges::count(Slots(), true, &CloudSaveSlot::FileExists))
                           : 0;
}

void CloudSaveSlots::Upload(const Ref<SaveFile>& saveFile) {
    if (CanTransfer(saveFile))
        BackupQueue::Add({.work = BackupRules::BackUp,
                          .saveFile = saveFile,
                          .onEnded = Tell(onUploadCompleted, saveFile)});
}

void CloudSaveSlots::Download(const Ref<SaveFile>& saveFile, std::function<void()> callback) {
    if (CanTransfer(saveFile))
        BackupQueue::Add({.work = RestoreOrTell,
                          .saveFile = saveFile,
                          .onEnded = Tell(onDownloadCompleted, saveFile),
                          .callback = std::move(callback)});
}

void CloudSaveSlots::Delete(const Ref<SaveFile>& saveFile) {
    if (CloudDevice::HasAccount() && IsSaveFileTypeValid(saveFile))
        BackupQueue::Add({.work = BackupRules::TakeOut,
                          .saveFile = saveFile,
                          .onEnded = Tell(onDeleteCompleted, saveFile)});
}

void CloudSaveSlots::Replace(const Ref<SaveFile>& gone, const Ref<SaveFile>& successor) {
    if (!CloudDevice::HasAccount())
        return;
    for (const CloudSaveSlot& slot : AccountSlots::Make()) {
        if (!SlotMemory::IsOwner(slot, gone->fileName))
            continue;
        if (!successor)
            SlotMemory::ForgetCopy(*gone); // begun anew, its story gets one again
        SlotMemory::SetOwner(slot, successor ? successor : BackupRules::FindNextStory(slot));
        BackupQueue::Add(
            {.work = BackupRules::Settle,
             .saveFile = gone,
             .onEnded = successor ? Tell(onUploadCompleted, successor) : Tell(onDeleteCompleted, gone)});
    }
}

void CloudSaveSlots::FollowCampaign(const Ref<SaveFile>& added) {
    if (CloudDevice::HasAccount() &&
        std::ranges::count(AccountSlots::Make(), added, &BackupRules::FindNextStory) > 0)
        BackupQueue::Add(
            {.work = BackupRules::Settle, .saveFile = added, .onEnded = Tell(onUploadCompleted, added)});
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
