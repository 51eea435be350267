#include "ui/menus/saves/CloudBackupToggle.h"

#include "core/GameManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "online/cloud/CloudSaveSlots.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"
#include "platform/ui/Toggle.h"
#include "saves/SaveFile.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/screens/SaveConflictPrompt.h"

#include <algorithm>
#include <chrono>
#include <utility>

static const ComponentClass<CloudBackupToggle> registration;

namespace {

constexpr const char* lastCloudUploadRef = "LastCloudUpload";
constexpr int cloudUploadTimerMinutes = 5;

long long UnixSeconds() {
    return std::chrono::duration_cast<std::chrono::seconds>(Time::Utc().time_since_epoch()).count();
}

Ref<ConfirmationPanel::ConfirmationPanelData> Prompt(std::string title, std::string text) {
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->severityType = ConfirmationPanel::SeverityType::Info;
    prompt->titleData = std::move(title);
    prompt->subtitleData = "\n\r" + std::move(text);
    return prompt;
}

} // namespace

void CloudBackupToggle::Describe(Description<CloudBackupToggle>& description) {
    description.Fields<&CloudBackupToggle::toggle>()
        .Operations<&CloudBackupToggle::OnCloudToggleValueChanged>();
}

void CloudBackupToggle::OnCreated() {
    CloudSaveSlots::OnUploadCompleted().Add(this, &CloudBackupToggle::OnCompleted);
    CloudSaveSlots::OnDeleteCompleted().Add(this, &CloudBackupToggle::OnCompleted);
}

void CloudBackupToggle::Setup(const Ref<SaveFile>& saveFile) {
    currentSaveFile = saveFile;
    const bool isOffered =
        CloudSaveSlots::IsInitialized() && CloudSaveSlots::UploadedPlayerSelectedSaveCount() >= 0;
    Object().SetActive(isOffered);
    if (isOffered)
        Refresh();
}

// Another row's save may have taken the last place, or freed one.
void CloudBackupToggle::OnCompleted(const Ref<SaveFile>&) {
    if (currentSaveFile)
        Refresh();
}

void CloudBackupToggle::Refresh() {
    const bool isUploaded = CloudSaveSlots::IsSaveFileUploaded(currentSaveFile);
    toggle->SetValueSilently(isUploaded);
    SetCloudToggleInteractable(isUploaded || CloudSaveSlots::UploadedPlayerSelectedSaveCount() <
                                                 CloudSaveSlots::maxUploadedSaveFileCount);
}

void CloudBackupToggle::SetCloudToggleInteractable(bool isInteractable) {
    isBusy = !isInteractable;
    SetUsable(*toggle, isInteractable);
}

void CloudBackupToggle::OnCloudToggleValueChanged(bool state) {
    if (isBusy)
        return;
    SetCloudToggleInteractable(false);
    GameManager::Instance()->CheckInternetConnection(
        [self = Ref<CloudBackupToggle>(this), state, saveFile = currentSaveFile](bool isConnected) {
            if (self)
                self->OnConnectionTested(isConnected, state, saveFile);
        });
}

// Who has left the page, or whose list has changed, isn't asked.
void CloudBackupToggle::OnConnectionTested(bool isConnected, bool isWanted, const Ref<SaveFile>& saveFile) {
    if (saveFile != currentSaveFile || !IsOpen(Object()))
        return Refresh();
    if (!isConnected)
        return Warn("You must be connected to the internet to use this feature.");
    if (SaveConflictPrompt::Ask(saveFile))
        return Refresh();
    if (!isWanted)
        return ConfirmDelete();
    const int wait = cloudUploadTimerMinutes - RemainingMinutesOnUploadTimer();
    if (wait <= 0)
        return ConfirmUpload();
    Warn("You must wait " + std::to_string(wait) + (wait == 1 ? " more minute" : " more minutes") +
         " to upload the save file to the cloud.");
}

// A clock that once ran ahead must not block it until then.
int CloudBackupToggle::RemainingMinutesOnUploadTimer() {
    constexpr int longAgo = cloudUploadTimerMinutes + 1;
    const auto last = ParseNumber<long long>(LocalPlayerSettings::GetString(lastCloudUploadRef));
    const long long passed = UnixSeconds() - last.value_or(0);
    return passed < 0 ? longAgo : static_cast<int>(std::min<long long>(passed / 60, longAgo));
}

void CloudBackupToggle::Warn(const std::string& text) {
    Refresh();
    const auto prompt = Prompt("Warning", text);
    prompt->buttonTextData_1 = "OK";
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

void CloudBackupToggle::ConfirmUpload() {
    Confirm(
        "Are you sure you want to upload this save file to cloud?\n\rYou won't be able to do so again for " +
            std::to_string(cloudUploadTimerMinutes) + " minutes.",
        [save = currentSaveFile] {
            LocalPlayerSettings::SetString(lastCloudUploadRef, std::to_string(UnixSeconds()));
            LocalPlayerSettings::Save();
            CloudSaveSlots::Upload(save);
        });
}

void CloudBackupToggle::ConfirmDelete() {
    Confirm("Are you sure you want to delete this save file from cloud?",
            [save = currentSaveFile] { CloudSaveSlots::Delete(save); });
}

void CloudBackupToggle::Confirm(const std::string& question, std::function<void()> onYes) {
    const auto prompt = Prompt(SaveWords::Shown(currentSaveFile->saveData.saveFileName), question);
    prompt->buttonTextData_1 = "No";
    prompt->buttonTextData_2 = "Yes";
    prompt->buttonAction_1 = prompt->onDismiss = [self = Ref<CloudBackupToggle>(this)] {
        if (self)
            self->Refresh();
    };
    prompt->buttonAction_2 = std::move(onYes);
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}
