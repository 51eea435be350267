#include "ui/menus/saves/SaveGamePage.h"

#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveRetention.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/menus/saves/TemplateSaveFile.h"
#include "util/SContentCreator.h"

static const ComponentClass<SaveGamePage> registration;

void SaveGamePage::Describe(Description<SaveGamePage>& description) {
    using Self = SaveGamePage;
    description
        .Fields<&Self::nameInputField, &Self::errorText, &Self::newSaveToggle, &Self::saveButton,
                &Self::saveButtonText, &Self::templateSaveFile, &Self::saveFileContainer>()
        .Operations<&Self::OnNewSaveSelected, &Self::OnInputFieldValueChanged, &Self::OnSaveButtonClick>();
}

void SaveGamePage::OnCreated() {
    PersistenceManager::OnSaveFileAdded().Add(this, &SaveGamePage::OnSavesChanged);
    PersistenceManager::OnSaveFileDeleted().Add(this, &SaveGamePage::OnSavesChanged);
}

void SaveGamePage::Open() {
    isOpen = true;
    Setup();
}

// What is being saved changes the list once it is done.
void SaveGamePage::OnSavesChanged(const Ref<SaveFile>& saveFile) {
    if (isOpen && !isSaving && saveFile->saveData.saveFileType == SaveFileType::ManualSave)
        Setup();
}

// --- the list

void SaveGamePage::Setup() {
    const Ref<PersistenceManager> persistence = PersistenceManager::Instance();
    const std::string& campaignName = persistence->ActiveSaveFile()->saveData.campaignName;
    std::vector<Ref<SaveFile>> saves = persistence->AllSaveFiles();
    std::erase_if(saves, [&](const Ref<SaveFile>& save) {
        return save->saveData.saveFileType != SaveFileType::ManualSave ||
               save->saveData.campaignName != campaignName;
    });
    SaveRetention::SortNewestFirst(saves);
    SContentCreator::RemoveAllInstances(*saveFileContainer, instantiatedSaveFiles);
    for (const Ref<SaveFile>& save : saves)
        SContentCreator::GetInstance(*templateSaveFile, *saveFileContainer, instantiatedSaveFiles)
            .Setup(save, false, [this](const Ref<SaveFile>& chosen) { OnSaveFileSelected(chosen); });
    newSaveToggle->SetValueSilently(true);
    OnNewSaveSelected(true);
}

void SaveGamePage::OnNewSaveSelected(bool state) {
    if (!state)
        return;
    currentlySelectedSaveFile = nullptr;
    saveButtonText->SetText("Save");
    nameInputField->SetTextSilently("New Save");
    OnInputFieldValueChanged(nameInputField->GetText());
}

void SaveGamePage::OnSaveFileSelected(const Ref<SaveFile>& saveFile) {
    currentlySelectedSaveFile = saveFile;
    saveButtonText->SetText("Overwrite");
    nameInputField->SetTextSilently(SaveWords::Shown(saveFile->saveData.saveFileName));
    OnInputFieldValueChanged(nameInputField->GetText());
}

// --- saving

void SaveGamePage::OnInputFieldValueChanged(const std::string& text) {
    const std::string problem = SaveWords::ProblemOfName(text);
    errorText->SetText(problem);
    saveButton->SetInteractable(problem.empty() && !isSaving);
}

void SaveGamePage::OnSaveButtonClick() {
    if (currentlySelectedSaveFile) {
        PlayerPrompt::Ask("Are you sure you want overwrite the save file?",
                          [this, replaced = currentlySelectedSaveFile] { Save(replaced); });
        return;
    }
    // Once a save is done the button has the focus again: it would take the second of two quick presses.
    constexpr double pause = 0.5;
    if (Time::RealSeconds() > savedAt + pause)
        Save(nullptr);
}

void SaveGamePage::Save(const Ref<SaveFile>& replaced) {
    if (isSaving)
        return;
    isSaving = true;
    saveButton->SetInteractable(false);
    const std::string name(Trimmed(nameInputField->GetText()));
    const auto whenDone = [page = Ref<SaveGamePage>(this)] {
        if (!page)
            return;
        page->isSaving = false;
        page->savedAt = Time::RealSeconds();
        page->Setup();
        Panels::Instance()->FocusTopShowingPanel();
    };
    if (replaced)
        PersistenceManager::Instance()->OverwriteManualSave(replaced, name, whenDone);
    else
        PersistenceManager::Instance()->ManualSave(name, whenDone);
}
