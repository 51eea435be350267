#include "ui/hud/journal/JournalPanel.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/NextIndex.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/reading/JournalEntryData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/Toggle.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/journal/JournalDecisionsPage.h"
#include "ui/hud/journal/JournalNotepadPage.h"
#include "ui/hud/journal/JournalReportsPage.h"
#include "ui/hud/parts/PageStrip.h"
#include "ui/story/ReportPanel.h"
#include "util/Log.h"
#include "util/Managers.h"

static const ComponentClass<JournalPanel> registration;
static const PanelClass<JournalPanel> slot;

namespace {

// Above those that stand in its turn already.
void AssignJournalEntryIndex(const Ref<JournalEntryData>& entry) {
    const int turnNo = entry->journalEntryProperties.turnNo;
    entry->SetIndex(
        NextIndex(ArticyDataManager::JournalEntriesData(), [turnNo](const JournalEntryData& other) {
            return other.journalEntryProperties.turnNo == turnNo;
        }));
}

void PlaceEnabledEntries() {
    const int turnNo = Managers::Instance()->GameFlowManager()->CurrentTurnNo();
    for (const Ref<JournalEntryData>& entry : ArticyDataManager::JournalEntriesData())
        if (entry->journalEntryProperties.turnNo == turnNo && entry->IsEnabled() && entry->Index() == -1)
            AssignJournalEntryIndex(entry);
}

} // namespace

void JournalPanel::Describe(Description<JournalPanel>& description) {
    using Self = JournalPanel;
    description.Inherits<SidePanel>()
        .Fields<&Self::pagesContainer, &Self::decisionsPage, &Self::notepadPage, &Self::reportsPage,
                &Self::firstCategory, &Self::reportsCategory>()
        .Operations<&Self::OnCategoryChanged>();
}

void JournalPanel::OnCreated() {
    SidePanel::OnCreated();
    FunctionRegistry::Register(this, "EnableJournalEntry", &JournalPanel::EnableJournalEntry,
                               {Means::Record("JournalEntry")});
}

void JournalPanel::Setup() {
    PlaceEnabledEntries();
    if (IsShowing())
        SetupPages();
    if (!TakesTyping())
        firstCategory->SetValue(true);
}

void JournalPanel::OnShown() {
    reportsCategory->SetActive(static_cast<bool>(Panels::Instance()->ReportPanel()));
    SetupPages();
}

void JournalPanel::SetupPages() {
    decisionsPage->Setup();
    notepadPage->Setup();
    reportsPage->Setup();
}

void JournalPanel::OnCategoryChanged(int index) {
    if (!GameManager::Instance()->IsLoading())
        pagesContainer->GoTo(index);
}

void JournalPanel::AddReportToJournalReportPage(const Ref<ReportData>& report) {
    if (IsShowing())
        reportsPage->AddReport(report);
}

std::string JournalPanel::GetNotesText() const {
    const Ref<PersistenceManager> persistence = PersistenceManager::Instance();
    return persistence->ActiveSaveFile() ? persistence->ActiveSaveFile()->saveData.notes : "";
}

bool JournalPanel::IsNotesInputFieldEnabled() const {
    return notepadPage->IsInputFieldEnabled();
}
bool JournalPanel::IsReportsSearchInputFieldEnabled() const {
    return reportsPage->IsInputFieldEnabled();
}

void JournalPanel::EnableJournalEntry(const std::string& nameInDatabase) {
    const Ref<JournalEntryData> entry = ArticyDataManager::Find<JournalEntryData>(nameInDatabase);
    if (!entry) {
        Log::Error("Cant find journal entry with name: " + nameInDatabase);
        return;
    }
    if (entry->IsEnabled())
        return;
    DialogueState::WriteVariable(entry->journalEntryProperties.isEnabledVariable, true);
    AssignJournalEntryIndex(entry);
}
