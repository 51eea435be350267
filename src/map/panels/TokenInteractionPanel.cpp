#include "map/panels/TokenInteractionPanel.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "map/MapManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TemplateInteractionButton.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/panels/TokenInformationPanel.h"
#include "map/panels/TokenNamePanel.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/StoryFragmentData.h"
#include "narrative/records/map/TokenData.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/focus/Neighbour.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/PanelPositionHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/RightPanel.h"
#include "util/Managers.h"
#include "util/Platform.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <cmath>
#include <utility>

static const ComponentClass<TokenInteractionPanel> registration;
static const PanelClass<TokenInteractionPanel> slot;

static constexpr float gap = 16.0f;           // to what lies beside it
static constexpr float statisticsBar = 90.0f; // at the top of the screen

void TokenInteractionPanel::Describe(Description<TokenInteractionPanel>& description) {
    using Self = TokenInteractionPanel;
    description
        .Fields<&Self::choicesContainerRect, &Self::scrollRect, &Self::titleText, &Self::subtitleText,
                &Self::tokenInformationButton, &Self::tokenInformationButtonText,
                &Self::tokenInfoButtonNotificationIcon, &Self::canvasGroup, &Self::showSettings,
                &Self::hideSettings, &Self::contentHolder, &Self::templateInteractionButton,
                &Self::startingPanelHeight, &Self::panelHeightInterval, &Self::maxNumOfButtonsBeforeScroll>()
        .Operations<&Self::OpenTokenInformation>();
}

void TokenInteractionPanel::OnCreated() {
    canvasGroup->SetInteractable(false);
    buttons.Hear(buttons.UI().PanelContentCycleForward(), this,
                 &TokenInteractionPanel::OnPanelContentCycleForward);
    buttons.Hear(buttons.UI().PanelContentCycleBackward(), this,
                 &TokenInteractionPanel::OnPanelContentCycleBackward);
}

void TokenInteractionPanel::OnSwitchedOn() {
    Camera::OnUpdated().Add(this, &TokenInteractionPanel::Place);
    GameManager::OnReady(this, &TokenInteractionPanel::FollowSteps);
}

void TokenInteractionPanel::FollowSteps() {
    Managers::Instance()->GameFlowManager()->onCurrentStepEvaluated.Add(
        this, &TokenInteractionPanel::OnCurrentStepEvaluated);
}

void TokenInteractionPanel::OnSwitchedOff() {
    Camera::OnUpdated().Remove(this, &TokenInteractionPanel::Place);
    const Ref<Managers> managers = Managers::Instance();
    if (const Ref<GameFlowManager> flow = managers ? managers->GameFlowManager() : nullptr)
        flow->onCurrentStepEvaluated.Remove(this, &TokenInteractionPanel::OnCurrentStepEvaluated);
}

void TokenInteractionPanel::OnCurrentStepEvaluated() {
    Setup(currentToken);
}

// --- what it offers

void TokenInteractionPanel::Setup(const Ref<Token>& token) {
    if (!token)
        return;
    currentToken = token;
    currentTokenData = token->GetTokenData();
    orderedTokenData = Managers::Instance()->TokenManager()->GetOrderedTokenData();
    FillHeader();
    FillRows();
    ScrollToTop();
    Show();
}

void TokenInteractionPanel::FillHeader() {
    if (currentTokenData) {
        titleText->SetText(StringExtensions::ToVariableFormatted(currentTokenData->Title()));
        subtitleText->SetText(StringExtensions::ToVariableFormatted(currentTokenData->Subtitle()));
    }
    tokenInformationButton->SetActive(static_cast<bool>(Panels::Instance()->TokenInformationPanel()));
    tokenInformationButtonText->SetText("Open " + EnumName(currentToken->GetTokenType()) + " Information");
    tokenInfoButtonNotificationIcon->SetShowing(currentTokenData && currentTokenData->HasNewStatusEffect());
}

void TokenInteractionPanel::FillRows() {
    SContentCreator::RemoveAllInstances(*contentHolder, instantiatedInteractionButtons, true);
    const auto addRow = [this](const auto& offer) {
        if (offer->assignedTokenProperties.assignedToken != currentToken->GetTokenDataEntityName())
            return;
        TemplateInteractionButton& row = SContentCreator::GetInstance(
            *templateInteractionButton, *contentHolder, instantiatedInteractionButtons);
        row.Setup(offer);
    };
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    for (const Ref<StoryFragmentData>& fragment : flow->GetEnabledNotDoneStoryFragments())
        if (!fragment->StartsByItself())
            addRow(fragment);
    for (const Ref<ReportData>& report : flow->GetAvailableReportData())
        if (!report->IsDone()) // read since the step was worked out
            addRow(report);
    FitRows();
}

// A row is higher where its texts are large or long, which shows once it has been laid out.
void TokenInteractionPanel::FitRows() {
    float height = startingPanelHeight;
    int seen = 0;
    for (const Ref<TemplateInteractionButton>& row : instantiatedInteractionButtons)
        if (seen++ < maxNumOfButtonsBeforeScroll)
            height += std::max(panelHeightInterval, RectTransform::Of(row->Object()).Height());
    const float others = Rect().Height() - choicesContainerRect->Height();
    const float room = Rect().ParentRect()->Height() - statisticsBar - 2.0f * gap - others;
    const float fitting = std::min(height, room);
    if (std::abs(fitting - choicesContainerRect->Height()) > 0.5f) // rounding would never end
        choicesContainerRect->SetHeight(fitting);
}

Sequence TokenInteractionPanel::ScrollToTop() {
    co_await NextFrame();
    Place();
    scrollRect->SetVerticalPosition(1.0f);
}

void TokenInteractionPanel::OpenTokenInformation() {
    const Ref<TokenInformationPanel> information = Panels::Instance()->TokenInformationPanel();
    if (!currentToken || !information)
        return;
    if (const Ref<TokenData> data = currentToken->GetTokenData())
        information->Setup(data);
    if (const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel())
        indicators->Hide();
    Managers::Instance()->TokenManager()->DeselectAllTokens();
}

// --- from token to token

void TokenInteractionPanel::CycleIfFree(int direction) {
    if (isShowing && !Panels::Instance()->IsAnyInputFieldEnabled())
        CycleTokenInteraction(direction);
}

void TokenInteractionPanel::CycleTokenInteraction(int direction) {
    if (orderedTokenData.size() < 2)
        return;
    const Ref<TokenData> next = NeighbourOf(currentTokenData, orderedTokenData, direction);
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    tokens->SelectToken(tokens->GetTokenByTokenDataNameInDatabase(next->nameInDatabase));
}

// --- on the screen

// Long names would reach under the panel, whose title they are.
static void LeaveOutName(const Ref<Token>& token) {
    if (const Ref<TokenNamePanel> names = Panels::Instance()->TokenNamePanel())
        names->LeaveOut(token);
}

RectTransform& TokenInteractionPanel::Rect() const {
    return RectTransform::Of(Object());
}

void TokenInteractionPanel::Place() {
    if (!currentToken)
        return;
    FitRows();
    ChooseSide();
    PanelPositionHelper::ShowOnTransform(Rect(), currentToken->Transform(),
                                         {0.0f, currentToken->GetTokenNamePanelYOffset()});
    KeepInView();
}

static bool IsBesideSidePanel() {
    return Panels::Instance()->IsShowing<RightPanel>();
}

// It stands at the token's right. A phone has no room for it there beside a side panel.
void TokenInteractionPanel::ChooseSide() {
    const glm::vec2 pivot = Rect().Pivot();
    const float atRight = std::min(pivot.x, 1.0f - pivot.x);
    Rect().SetPivot({Platform::IsMobile() && IsBesideSidePanel() ? 1.0f - atRight : atRight, pivot.y});
}

// It would lie under a side panel, or go on below the screen. It goes with a token that leaves.
void TokenInteractionPanel::KeepInView() {
    const RectTransform& screen = *Rect().ParentRect();
    const float atRight = std::max((1.0f - Rect().Pivot().x) * Rect().Width() + gap, 0.0f);
    const float below = Rect().Pivot().y * Rect().Height() + gap;
    glm::vec3 place = Rect().LocalPosition();
    place.y += std::clamp(screen.Area().low.y + below - place.y, 0.0f, below);
    if (IsBesideSidePanel()) {
        const float end = screen.FromScreen({Panels::Instance()->RightPanel()->FreeWidth(), 0.0f}).x;
        place.x -= std::clamp(place.x + atRight - end, 0.0f, atRight);
    }
    Rect().SetLocalPosition(place);
}

void TokenInteractionPanel::Show() {
    LeaveOutName(currentToken);
    if (std::exchange(isShowing, true))
        Focus()->OnPanelFocus(true); // its rows may be others now
    else
        opening = Open();
}

// At a place of the other map, once that can be seen.
Sequence TokenInteractionPanel::Open() {
    co_await Until(&MapManager::IsMapShown);
    PanelMotion::FadeAndGrow(&Rect(), canvasGroup, true, showSettings);
    Focus()->OnPanelFocus(true);
}

void TokenInteractionPanel::Hide() {
    if (!isShowing)
        return;
    Focus()->OnPanelFocus(false);
    Focus()->SetNavigationModeForPanel(false);
    if (const SceneObject* selected = Selection::Current(); selected && selected->IsBelow(Object()))
        Selection::Clear();
    isShowing = false;
    opening.Stop();
    PanelMotion::FadeAndGrow(&Rect(), canvasGroup, false, hideSettings);
    LeaveOutName(nullptr);
    currentToken = nullptr; // its rows stay while the panel shrinks
}
