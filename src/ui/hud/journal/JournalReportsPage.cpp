#include "ui/hud/journal/JournalReportsPage.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ReportData.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "ui/hud/journal/JournalTurns.h"
#include "ui/hud/journal/TemplateJournalReport.h"
#include "ui/hud/parts/SearchField.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<JournalReportsPage> registration;

namespace {

std::vector<Ref<ReportData>> ReadReports() {
    std::vector<Ref<ReportData>> reports = ArticyDataManager::ReportsData();
    std::erase_if(reports,
                  [](const Ref<ReportData>& report) { return !report->IsEnabled() || !report->IsDone(); });
    return reports;
}

} // namespace

void JournalReportsPage::Describe(Description<JournalReportsPage>& description) {
    using Self = JournalReportsPage;
    description.Fields<&Self::turns, &Self::templateJournalReport, &Self::searchField, &Self::searchContainer,
                       &Self::nothingFound>();
}

void JournalReportsPage::OnCreated() {
    searchField->onSearch.Add(this, &JournalReportsPage::OnSearch);
}

void JournalReportsPage::Setup() {
    turns->Clear();
    instantiatedJournalReports.clear();
    const std::vector<Ref<ReportData>> reports = ReadReports();
    for (int turnNo = Managers::Instance()->GameFlowManager()->CurrentTurnNo(); turnNo >= 1; --turnNo)
        for (const Ref<ReportData>& report : reports)
            if (report->TurnNo() == turnNo)
                AddReport(report);
    searchField->SearchAgain();
}

void JournalReportsPage::AddReport(const Ref<ReportData>& report) {
    for (const Ref<TemplateJournalReport>& row : instantiatedJournalReports)
        if (row->GetReportData() == report)
            return;
    instantiatedJournalReports.push_back(
        turns->AddRow(templateJournalReport->Object(), report->TurnNo()).Get<TemplateJournalReport>());
    instantiatedJournalReports.back()->Setup(report);
}

bool JournalReportsPage::IsInputFieldEnabled() const {
    return searchField->IsEditing();
}

// Several may have the same title, as those of every month; one of them is enough.
void JournalReportsPage::OnSearch(const std::string& text) {
    SContentCreator::RemoveAllInstances(*searchContainer, instantiatedSearchEntries);
    if (text.empty())
        return;
    std::vector<std::string> found;
    for (const Ref<ReportData>& report : ReadReports()) {
        const std::string& title = report->reportProperties.title;
        const bool isFound = SearchField::Holds(title, text) ||
                             SearchField::Holds(TemplateJournalReport::FindPlaceOf(*report), text);
        if (!isFound || std::find(found.begin(), found.end(), title) != found.end())
            continue;
        found.push_back(title);
        SContentCreator::GetInstance(*templateJournalReport, *searchContainer, instantiatedSearchEntries)
            .Setup(report);
    }
    nothingFound->SetActive(found.empty());
}
