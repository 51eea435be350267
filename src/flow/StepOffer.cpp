#include "flow/StepOffer.h"

#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/StepData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "util/Managers.h"

#include <algorithm>

namespace {

// An empty condition doesn't speak for ending anything.
bool IsGiven(const std::string& condition, bool holds) {
    return !condition.empty() && ArticyLuaHelper::IsTrue(condition) == holds;
}

Ref<OperationData> FindOpenOperation(const WarFragmentData& fragment) {
    const Ref<OperationData> operation =
        ArticyDataManager::Find<OperationData>(fragment.warFragmentProperties.operation);
    return operation && !operation->IsFinished() ? operation : nullptr;
}

bool IsOvertaken(const OperationData& operation, const WarFragmentData& fragment) {
    const OperationProperties& properties = operation.operationProperties;
    const bool isFirstPhase =
        !properties.phases.empty() && properties.phases.front() == fragment.nameInDatabase;
    return (isFirstPhase && IsGiven(properties.operationStartCondition, false)) ||
           IsGiven(properties.isOperationFinishedEarly, true);
}

} // namespace

std::vector<Ref<StoryFragmentData>> StepOffer::Of(const StepData& step) {
    std::vector<Ref<StoryFragmentData>> offered;
    for (const std::string& name : step.StoryFragments()) {
        const Ref<StoryFragmentData> fragment = Find(name);
        if (!fragment || !IsOnMap(fragment->assignedTokenProperties.assignedToken))
            continue;
        const Ref<WarFragmentData> phase = RefCast<WarFragmentData>(fragment);
        if (phase && !FindOpenOperation(*phase))
            continue;
        if (fragment->IsEnabled() && !fragment->IsDone() &&
            std::find(offered.begin(), offered.end(), fragment) == offered.end())
            offered.push_back(fragment);
    }
    return offered;
}

Ref<OperationData> StepOffer::FindOvertakenOperation(const StepData& step) {
    for (const std::string& name : step.StoryFragments()) {
        const Ref<WarFragmentData> phase = ArticyDataManager::Find<WarFragmentData>(name);
        if (!phase || !IsOnMap(phase->assignedTokenProperties.assignedToken))
            continue;
        const Ref<OperationData> operation = FindOpenOperation(*phase);
        if (operation && IsOvertaken(*operation, *phase))
            return operation;
    }
    return nullptr;
}

Ref<StoryFragmentData> StepOffer::Find(const std::string& nameInDatabase) {
    Ref<StoryFragmentData> fragment = ArticyDataManager::Find<ConversationData>(nameInDatabase);
    if (!fragment)
        fragment = ArticyDataManager::Find<DecisionData>(nameInDatabase);
    if (!fragment)
        fragment = ArticyDataManager::Find<BillData>(nameInDatabase);
    if (!fragment)
        fragment = ArticyDataManager::Find<WarFragmentData>(nameInDatabase);
    return fragment;
}

// Its object follows its record, where there is a map.
bool StepOffer::IsOnMap(const std::string& token) {
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    return tokens ? tokens->IsTokenEnabled(token)
                  : DialogueState::ReadField(token, "IsTokenEnabled").AsBool();
}
