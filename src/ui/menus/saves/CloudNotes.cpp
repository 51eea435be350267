#include "ui/menus/saves/CloudNotes.h"

#include "online/cloud/CloudSaveSlots.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "saves/SaveFile.h"

static const ComponentClass<CloudNotes> registration;

void CloudNotes::Describe(Description<CloudNotes>& description) {
    description.Fields<&CloudNotes::container, &CloudNotes::counterText, &CloudNotes::infoText>();
}

void CloudNotes::OnCreated() {
    CloudSaveSlots::OnInitializationCompleted().Add(this, &CloudNotes::UpdateCloudCounter);
    CloudSaveSlots::OnUploadCompleted().Add(this, &CloudNotes::OnUploadCompleted);
    CloudSaveSlots::OnDeleteCompleted().Add(this, &CloudNotes::OnDeleteCompleted);
}

void CloudNotes::OnSwitchedOn() {
    infoText->SetText("");
    UpdateCloudCounter();
}

void CloudNotes::UpdateCloudCounter() {
    const int count = CloudSaveSlots::UploadedPlayerSelectedSaveCount();
    container->SetActive(CloudSaveSlots::IsInitialized() && count >= 0);
    counterText->SetText("Orrisk Account Save Files: " + std::to_string(count) + "/" +
                         std::to_string(CloudSaveSlots::maxUploadedSaveFileCount));
}

void CloudNotes::OnUploadCompleted(const Ref<SaveFile>& saveFile) {
    UpdateCloudCounter();
    showing =
        ShowCloudInfoText(CloudSaveSlots::IsSaveFileUploaded(saveFile) ? "Save uploaded to cloud."
                                                                       : "The save could not be uploaded.");
}

void CloudNotes::OnDeleteCompleted(const Ref<SaveFile>& saveFile) {
    UpdateCloudCounter();
    showing = ShowCloudInfoText(CloudSaveSlots::IsSaveFileUploaded(saveFile)
                                    ? "The save could not be deleted from cloud."
                                    : "Save deleted from cloud.");
}

Sequence CloudNotes::ShowCloudInfoText(std::string text) {
    infoText->SetText(text);
    co_await Seconds(2.0);
    infoText->SetText("");
}
