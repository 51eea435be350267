#include "ui/screens/SaveConflictPrompt.h"

#include "online/cloud/CloudSaveSlots.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "util/DateTimeFormats.h"
#include "util/TimestampExtensions.h"

bool SaveConflictPrompt::Ask(const Ref<SaveFile>& saveFile) {
    const CloudSaveSlot* conflict = CloudSaveSlots::FindConflict(*saveFile);
    if (!conflict)
        return false;
    const LocalTime cloudUpdated = TimestampExtensions::ToLocalTime(conflict->UpdatedDate);
    constexpr LocalTime unknown = std::chrono::local_days(std::chrono::year(1) / 1 / 1);
    const LocalTime localUpdated =
        DateTimeFormats::Parse(saveFile->saveData.lastModified, DateTimeFormats::SaveFileDateTimeFormat)
            .value_or(unknown);
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->titleData = "Save File Conflict";
    prompt->severityType = ConfirmationPanel::SeverityType::Warning;
    prompt->subtitleData = "<br>There is a version conflict in between the cloud and your local device for a "
                           "save file.<br><br>File Name: <b>" +
                           saveFile->fileName + "</b><br><br>Local Last Modified: <b>" +
                           DateTimeFormats::ToFriendlyFormat(localUpdated) +
                           "</b><br><br>Cloud Last Modified: <b>" +
                           DateTimeFormats::ToFriendlyFormat(cloudUpdated) + "</b>";
    prompt->buttonTextData_1 = "Use Local Save";
    prompt->buttonAction_1 = [saveFile] { CloudSaveSlots::Upload(saveFile); };
    prompt->buttonTextData_2 = "Use Cloud Save";
    // The device's copy stays until the other one is here.
    prompt->buttonAction_2 = [saveFile] { CloudSaveSlots::Download(saveFile); };
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
    return true;
}
