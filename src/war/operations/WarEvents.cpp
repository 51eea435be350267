#include "war/operations/WarEvents.h"

#include "core/util/Managers.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/DecisionPanel.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"

namespace {

// The war waits until it is over. Nothing where the scene can't show it, or a one-time one was shown before.
template <typename Record, typename Panel, typename Show>
bool Play(const Ref<Record>& fragment, bool isOneTimeEvent, const Ref<Panel>& panel, Show&& show) {
    if (!fragment || !panel || (isOneTimeEvent && fragment->IsDone()))
        return false;
    fragment->SetIsDone(true);
    War().SetIsWarFlowPaused(true);
    show(*panel);
    return true;
}

} // namespace

void WarEvents::EvaluateWarFlowEvents() {
    const Ref<WarOperation>& operation = Managers::Instance()->WarOperationManager()->GetCurrentOperation();
    if (!operation)
        return;
    for (const WarFlowEvent& event : operation->GetWarFlowEvents())
        if (event.phaseNo == War().GetCurrentPhaseNo() && event.turnNo == War().GetCurrentWarTurn() &&
            IsStoryFragmentEnabled(event.storyFragmentNameInDatabase))
            Open(event.storyFragmentNameInDatabase, event.isOneTimeEvent);
}

bool WarEvents::IsStoryFragmentEnabled(const std::string& storyFragmentNameInDatabase) {
    if (const auto decision = ArticyDataManager::Find<DecisionData>(storyFragmentNameInDatabase))
        return ArticyLuaHelper::IsTrue(decision->storyFragmentProperties.storyFragmentCondition);
    if (const auto conversation = ArticyDataManager::Find<ConversationData>(storyFragmentNameInDatabase))
        return ArticyLuaHelper::IsTrue(conversation->storyFragmentProperties.storyFragmentCondition);
    return false;
}

void WarEvents::Open(const std::string& storyFragmentNameInDatabase, bool isOneTimeEvent,
                     const Ref<WarTile>& tile) {
    const Ref<DecisionData> decision = ArticyDataManager::Find<DecisionData>(storyFragmentNameInDatabase);
    const Ref<ConversationData> conversation =
        ArticyDataManager::Find<ConversationData>(storyFragmentNameInDatabase);
    const Ref<Panels> panels = Panels::Instance();
    Play(decision, isOneTimeEvent, panels->DecisionPanel(),
         [&](DecisionPanel& panel) { panel.Setup(decision, true); }) ||
        Play(conversation, isOneTimeEvent, panels->ConversationPanel(),
             [&](ConversationPanel& panel) { panel.Setup(conversation, {}, true); });
    if (tile)
        WarScreen::ShowPlaceOfEvent(tile);
}
