#include "ui/hud/journal/TemplateJournalReport.h"

#include "map/TokenManager.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/map/TokenData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/ReportPanel.h"
#include "util/Managers.h"

static const ComponentClass<TemplateJournalReport> registration;

void TemplateJournalReport::Describe(Description<TemplateJournalReport>& description) {
    description.Fields<&TemplateJournalReport::title, &TemplateJournalReport::subtitle>()
        .Operations<&TemplateJournalReport::OnClick>();
}

std::string TemplateJournalReport::FindPlaceOf(const ReportData& report) {
    const Ref<TokenData> token = Managers::Instance()->TokenManager()->GetTokenDataByTokenDataNameInDatabase(
        report.assignedTokenProperties.assignedToken);
    return token ? token->Title() : "";
}

void TemplateJournalReport::Setup(const Ref<ReportData>& reportData) {
    currentReportData = reportData;
    title->SetText(StringExtensions::ToVariableFormatted(FindPlaceOf(*reportData)));
    subtitle->SetText(StringExtensions::ToVariableFormatted(reportData->reportProperties.title));
}

void TemplateJournalReport::OnClick() {
    Panels::Instance()->ReportPanel()->SetupWithoutCycling(currentReportData);
}
