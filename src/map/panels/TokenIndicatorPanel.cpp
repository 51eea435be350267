#include "map/panels/TokenIndicatorPanel.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TemplateTokenIndicator.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/StoryFragmentData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<TokenIndicatorPanel> registration;
static const PanelClass<TokenIndicatorPanel> slot;

void TokenIndicatorPanel::Describe(Description<TokenIndicatorPanel>& description) {
    using Self = TokenIndicatorPanel;
    description.Fields<&Self::canvasGroup, &Self::showSettings, &Self::hideSettings, &Self::contentHolder,
                       &Self::templateTokenIndicator>();
}

void TokenIndicatorPanel::OnSwitchedOn() {
    GameManager::OnReady(this, &TokenIndicatorPanel::FollowSteps);
}

void TokenIndicatorPanel::FollowSteps() {
    Managers::Instance()->GameFlowManager()->onCurrentStepEvaluated.Add(this, &TokenIndicatorPanel::Setup);
}

void TokenIndicatorPanel::OnSwitchedOff() {
    const Ref<Managers> managers = Managers::Instance();
    if (const Ref<GameFlowManager> flow = managers ? managers->GameFlowManager() : nullptr)
        flow->onCurrentStepEvaluated.Remove(this, &TokenIndicatorPanel::Setup);
}

void TokenIndicatorPanel::Setup() {
    const bool isInWar = GameManager::IsInWarOperation();
    if (isInWar && isShowing)
        Hide();
    if (!isInWar && !rebuilding.IsRunning())
        rebuilding = Rebuild();
}

Sequence TokenIndicatorPanel::Rebuild() {
    co_await NextFrame();
    SContentCreator::RemoveAllInstances(*contentHolder, instantiatedTokenIndicators, true);
    FindIndicators();
    for (const TokenIndicator& indicator : tokenIndicators) {
        TemplateTokenIndicator& made = SContentCreator::GetInstance(*templateTokenIndicator, *contentHolder,
                                                                    instantiatedTokenIndicators);
        made.Setup(indicator);
    }
    Show();
}

void TokenIndicatorPanel::FindIndicators() {
    tokenIndicators.clear();
    tokenIndicatorIndex = 0;
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    for (const Ref<StoryFragmentData>& fragment : flow->GetEnabledNotDoneStoryFragments())
        if (!fragment->StartsByItself())
            AddIndicator(fragment->assignedTokenProperties.assignedToken, TokenIndicatorType::StoryFragment);
    for (const Ref<ReportData>& report : flow->GetAvailableReportData())
        if (!report->IsDone()) // read since the step was worked out
            AddIndicator(report->assignedTokenProperties.assignedToken, TokenIndicatorType::TokenUpdate);
}

// One for each token: what was found first decides how it looks.
void TokenIndicatorPanel::AddIndicator(const std::string& tokenName, TokenIndicatorType type) {
    const Ref<Token> token =
        Managers::Instance()->TokenManager()->GetTokenByTokenDataNameInDatabase(tokenName);
    if (!token || !token->IsTokenEnabled())
        return;
    const auto known =
        std::find_if(tokenIndicators.begin(), tokenIndicators.end(),
                     [&](const TokenIndicator& indicator) { return indicator.token == token; });
    if (known == tokenIndicators.end())
        tokenIndicators.push_back({token, type, 1});
    else
        ++known->count;
}

void TokenIndicatorPanel::Show() {
    isShowing = true;
    PanelMotion::Fade(canvasGroup, true, showSettings);
}

void TokenIndicatorPanel::Hide() {
    isShowing = false;
    tokenIndicatorIndex = 0;
    PanelMotion::Fade(canvasGroup, false, hideSettings);
}

Ref<TemplateTokenIndicator> TokenIndicatorPanel::FindIndicatorOf(const Ref<Token>& token) const {
    for (const Ref<TemplateTokenIndicator>& indicator : instantiatedTokenIndicators)
        if (indicator && indicator->GetCurrentTokenIndicator().token == token)
            return indicator;
    return nullptr;
}

Ref<Token> TokenIndicatorPanel::FindAt(glm::vec2 place) const {
    for (const Ref<TemplateTokenIndicator>& indicator : instantiatedTokenIndicators)
        if (indicator && indicator->IsBadgeAt(place))
            return indicator->GetCurrentTokenIndicator().token;
    return nullptr;
}

void TokenIndicatorPanel::ShowTokenIndicator(const Ref<Token>& token) {
    if (const Ref<TemplateTokenIndicator> indicator = FindIndicatorOf(token))
        indicator->Show();
}

void TokenIndicatorPanel::HideTokenIndicator(const Ref<Token>& token) {
    if (const Ref<TemplateTokenIndicator> indicator = FindIndicatorOf(token))
        indicator->Hide();
}
