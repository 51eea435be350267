#include "core/flow/StepOffer.h"

#include "core/startup/Managers.h"
#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/BillData.h"
#include "narrative/records/ConversationData.h"
#include "narrative/records/DecisionData.h"
#include "narrative/records/FindRecord.h"
#include "narrative/records/OperationData.h"
#include "narrative/records/StepData.h"
#include "narrative/records/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "war/WarFragmentEnd.h"

namespace {

bool HasToken(const StoryFragmentData& fragment) {
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    return tokens && tokens->IsTokenEnabled(fragment.assignedTokenProperties.assignedToken);
}

// An empty condition doesn't speak for ending anything.
bool IsGiven(const std::string& condition, bool holds) {
    return !condition.empty() && ArticyLuaHelper::IsTrue(condition) == holds;
}

bool IsOperationOpen(const WarFragmentData& fragment) {
    const Ref<OperationData> operation =
        FindRecord(ArticyDataManager::OperationData(), fragment.warFragmentProperties.operation);
    if (!operation || operation->IsFinished())
        return false;
    const OperationProperties& properties = operation->operationProperties;
    const bool isFirstPhase =
        !properties.phases.empty() && properties.phases.front() == fragment.nameInDatabase;
    const bool isOver = (isFirstPhase && IsGiven(properties.operationStartCondition, false)) ||
                        IsGiven(properties.isOperationFinishedEarly, true);
    if (isOver)
        WarFragmentEnd::EndBetweenPhases(operation);
    return !isOver;
}

Ref<StoryFragmentData> FindCounted(const std::string& name) {
    Ref<StoryFragmentData> fragment = FindRecord(ArticyDataManager::ConversationsData(), name);
    if (!fragment)
        fragment = FindRecord(ArticyDataManager::DecisionsData(), name);
    if (!fragment)
        fragment = FindRecord(ArticyDataManager::BillsData(), name);
    if (fragment)
        return HasToken(*fragment) ? fragment : nullptr;

    const Ref<WarFragmentData> warFragment = FindRecord(ArticyDataManager::WarFragmentsData(), name);
    const bool counts = warFragment && HasToken(*warFragment) && IsOperationOpen(*warFragment);
    return counts ? warFragment : nullptr;
}

} // namespace

StepOffer StepOffer::Of(const StepData& step) {
    StepOffer offer;
    for (const std::string& name : step.StoryFragments()) {
        const Ref<StoryFragmentData> fragment = FindCounted(name);
        if (!fragment)
            continue;
        const bool isEnabled = fragment->IsEnabled();
        const bool isDone = fragment->IsDone();
        if (isEnabled && !isDone)
            offer.fragments.push_back(fragment);
        offer.enabledCount += isEnabled;
        offer.doneCount += isDone;
    }
    return offer;
}
