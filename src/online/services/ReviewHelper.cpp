#include "online/services/ReviewHelper.h"

#include "core/settings/LocalPlayerSettings.h"
#include "online/services/CustomAnalytics.h"
#include "online/services/OnlineSettings.h"
#include "platform/device/StoreReview.h"
#include "platform/scene/Console.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"

namespace {

constexpr int MaxRequests = 1;
constexpr const char* ReviewRequestedCountKey = "ReviewRequestedCount";
constexpr const char* ReviewSubmittedKey = "ReviewSubmitted";
constexpr const char* ReviewSkippedKey = "ReviewSkipped";

void Register(const char* result, const char* setting) {
    CustomAnalytics::SendAnalyticsEvent("Analytics_EnjoyedSurvey", {{"result", result}});
    LocalPlayerSettings::SetBool(setting, true);
}

} // namespace

// Without anybody who gets the answer there is no question.
bool ReviewHelper::CanRequestReview() {
    const bool isHeard = !OnlineSettings::Instance().analytics.empty() || StoreReview::Instance();
    return isHeard && !LocalPlayerSettings::GetBool(ReviewSubmittedKey) &&
           LocalPlayerSettings::GetInt(ReviewRequestedCountKey) < MaxRequests;
}

void ReviewHelper::RequestReview() {
    const Ref<ConfirmationPanel> prompt = Panels::Instance()->ConfirmationPanel();
    if (!CanRequestReview() || !prompt)
        return;
    const auto question = MakeShared<ConfirmationPanel::ReviewPanelData>();
    question->titleData = "Are you enjoying Velmarch?";
    question->panelStyle = ConfirmationPanel::PanelStyle::Narrow;
    question->onReviewPositive = &RegisterPositive;
    question->onReviewNegative = &RegisterNegative;
    question->onReviewSkip = &RegisterSkip;
    prompt->Setup(question);
    LocalPlayerSettings::SetInt(ReviewRequestedCountKey,
                                LocalPlayerSettings::GetInt(ReviewRequestedCountKey) + 1);
    LocalPlayerSettings::Save();
}

void ReviewHelper::RegisterPositive() {
    Register("true", ReviewSubmittedKey);
    RequestStoreReview();
}

void ReviewHelper::RegisterNegative() {
    Register("false", ReviewSubmittedKey);
}

void ReviewHelper::RegisterSkip() {
    Register("close", ReviewSkippedKey);
}

Task<> ReviewHelper::RequestStoreReview() {
    StoreReview* review = StoreReview::Instance();
    if (!review)
        co_return;
    std::string problem = co_await review->Request();
    if (problem.empty())
        problem = co_await review->Launch();
    if (!problem.empty())
        Console::Information(problem);
}
