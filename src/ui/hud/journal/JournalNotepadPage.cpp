#include "ui/hud/journal/JournalNotepadPage.h"

#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/hud/journal/JournalPanel.h"

static const ComponentClass<JournalNotepadPage> registration;

void JournalNotepadPage::Describe(Description<JournalNotepadPage>& description) {
    using Self = JournalNotepadPage;
    description.Fields<&Self::notesInputField, &Self::clearButton>()
        .Operations<&Self::OnNotesTextValueChanged, &Self::OnEndEdit, &Self::OnClearButtonClicked>();
}

void JournalNotepadPage::Setup() {
    const std::string notes = Panels::Instance()->JournalPanel()->GetNotesText();
    if (notesInputField->GetText() != notes)
        notesInputField->SetTextSilently(notes);
    clearButton->SetInteractable(!notes.empty());
}

bool JournalNotepadPage::IsInputFieldEnabled() const {
    return notesInputField->IsEditing();
}

void JournalNotepadPage::OnNotesTextValueChanged(const std::string& text) {
    if (text.ends_with("\n\n\n")) {
        notesInputField->SetText(std::string(Trimmed(text)) + "\n\n"); // which comes here again
        return;
    }
    clearButton->SetInteractable(!text.empty());
    if (const Ref<SaveFile>& active = PersistenceManager::Instance()->ActiveSaveFile())
        active->saveData.notes = text;
}

void JournalNotepadPage::OnEndEdit() {
    if (const Ref<PersistenceManager> persistence = PersistenceManager::Instance();
        persistence->HasActiveSaveFile())
        persistence->ActiveSaveFile()->SaveNotes();
}

void JournalNotepadPage::OnClearButtonClicked() {
    PlayerPrompt::Ask("Are you sure about clearing your notes?", [self = Ref<JournalNotepadPage>(this)] {
        self->notesInputField->SetText("");
        self->OnEndEdit();
    });
}
