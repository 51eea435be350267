#include "ui/story/ReportPanel.h"

#include "core/audio/AudioManager.h"
#include "flow/GameFlowManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/records/map/EventTokenData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/Neighbour.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/hud/journal/JournalPanel.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<ReportPanel> registration;
static const PanelClass<ReportPanel> slot;

void ReportPanel::Describe(Description<ReportPanel>& description) {
    using Self = ReportPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::container, &Self::headerLogo, &Self::headerLayoutGroup, &Self::headerBalance,
                &Self::background, &Self::upperEdge, &Self::lowerEdge, &Self::footerImage,
                &Self::kastmoorPanelVisualsList, &Self::vexlaPanelVisualsList, &Self::archivedLogo,
                &Self::cycleButtonsContainer, &Self::pageCount, &Self::reportTitleText, &Self::tokenNameText,
                &Self::reportDescriptionText, &Self::doneText>()
        .Operations<&Self::CycleReport, &Self::ReadOn>();
}

void ReportPanel::ReportPanelVisuals::Describe(Description<ReportPanelVisuals>& description) {
    using Self = ReportPanelVisuals;
    description.Fields<&Self::header, &Self::headerAlignment, &Self::background, &Self::footer>();
}

void ReportPanel::OnCreated() {
    CenterPanel::OnCreated();
    buttons.Hear(buttons.UI().PanelContentCycleForward(), this, &ReportPanel::OnPanelContentCycleForward);
    buttons.Hear(buttons.UI().PanelContentCycleBackward(), this, &ReportPanel::OnPanelContentCycleBackward);
    onHide.Add(this, [] {
        if (const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel())
            indicators->Setup();
    });
}

void ReportPanel::SetupDefault(const Ref<ReportData>& report) {
    availableReports = Managers::Instance()->GameFlowManager()->GetAvailableReportData();
    std::erase_if(availableReports,
                  [&report](const Ref<ReportData>& other) { return other->IsDone() && other != report; });
    cycleButtonsContainer->SetActive(availableReports.size() > 1);
    Setup(report);
    ShowPageCount();
}

void ReportPanel::SetupWithoutCycling(const Ref<ReportData>& report) {
    availableReports.clear();
    cycleButtonsContainer->SetActive(false);
    Setup(report);
}

void ReportPanel::Setup(const Ref<ReportData>& report) {
    currentReportData = report;
    ShowSender(report->assignedTokenProperties.assignedToken);
    StoryText::Show(reportTitleText, report->reportProperties.title);
    StoryText::ShowPage(reportDescriptionText, report->reportProperties.description);
    archivedLogo->SetActive(report->IsDone());
    doneText->SetText(report->IsDone() ? "Close" : "File it");

    report->SetIsDone(true);
    if (const Ref<JournalPanel> journal = Panels::Instance()->JournalPanel())
        journal->AddReportToJournalReportPage(report);
    Managers::Instance()->AudioManager()->PlayUISFX(AudioManager::UISFXTrackName::Report_Open);
    Show();
}

// A place without a record is called nothing, and looks like a city.
void ReportPanel::ShowSender(const std::string& tokenNameInDatabase) {
    std::string name;
    std::size_t kindOfPlace = 0;
    if (const auto city = ArticyDataManager::Find<CityTokenData>(tokenNameInDatabase)) {
        name = city->cityTokenProperties.title;
    } else if (const auto country = ArticyDataManager::Find<CountryTokenData>(tokenNameInDatabase)) {
        name = country->countryTokenProperties.title;
        kindOfPlace = 1;
    } else if (const auto event = ArticyDataManager::Find<EventTokenData>(tokenNameInDatabase)) {
        name = event->eventTokenProperties.title;
        kindOfPlace = 2;
    }
    StoryText::Show(tokenNameText, name);
    SetupPanelVisuals(kindOfPlace);
}

void ReportPanel::SetupPanelVisuals(std::size_t kindOfPlace) {
    const bool isKastmoor = ArticyDataManager::CurrentStoryPackData()->IsKastmoor();
    const ReportPanelVisuals& look =
        (isKastmoor ? kastmoorPanelVisualsList : vexlaPanelVisualsList).at(kindOfPlace);
    headerLogo->SetPicturePath(look.header);
    headerLayoutGroup->SetPlacement(look.headerAlignment);
    headerBalance->SetActive(look.headerAlignment == Placement::Center);
    background->SetColor(look.background);
    upperEdge->SetColor(look.background);
    lowerEdge->SetColor(look.background);
    footerImage->SetPicturePath(look.footer);
}

void ReportPanel::ReadOn() {
    if (reportDescriptionText->Object().GetInParents<ScrollView>()->ReadOn())
        return;
    const bool wasFiledBefore = archivedLogo->IsActive(); // the button says "Close"
    const int others = wasFiledBefore ? 0 : static_cast<int>(availableReports.size()) - 1;
    for (int step = 1; step <= others; ++step)
        if (!NeighbourOf(currentReportData, availableReports, step)->IsDone())
            return CycleReport(step);
    OnCloseButtonClick();
}

// --- from one to the next

void ReportPanel::ShowPageCount() {
    const auto page = std::ranges::find(availableReports, currentReportData) - availableReports.begin() + 1;
    pageCount->SetText(std::to_string(page) + "/" + std::to_string(availableReports.size()));
}

void ReportPanel::CycleReport(int direction) {
    if (!currentReportData || availableReports.size() < 2)
        return;
    Setup(NeighbourOf(currentReportData, availableReports, direction));
    ShowPageCount();
    const Ref<Token> token = Managers::Instance()->TokenManager()->GetTokenByTokenDataNameInDatabase(
        currentReportData->assignedTokenProperties.assignedToken);
    if (token)
        Managers::Instance()->CameraManager()->GoToTokenOnPanelCycle(token);
}

void ReportPanel::CycleIfFree(int direction) {
    const Ref<Panels> panels = Panels::Instance();
    if (IsShowing() && !panels->IsAnyInputFieldEnabled() &&
        !panels->IsAnyNonOverlappablePanelShowing(nullptr))
        CycleReport(direction);
}
