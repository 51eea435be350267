#include "war/operations/WarEvents.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/DecisionPanel.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"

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

Ref<StoryFragmentData> FindFragment(const std::string& nameInDatabase) {
    if (const Ref<DecisionData> decision = ArticyDataManager::Find<DecisionData>(nameInDatabase))
        return decision;
    return ArticyDataManager::Find<ConversationData>(nameInDatabase);
}

void ForgetFragment(const std::string& nameInDatabase) {
    if (const Ref<StoryFragmentData> fragment = FindFragment(nameInDatabase))
        fragment->SetIsDone(false);
}

template <typename Event>
void ForgetFragmentsOf(const std::vector<Event>& events) {
    for (const Event& event : events)
        ForgetFragment(event.storyFragmentNameInDatabase);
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
    const Ref<StoryFragmentData> fragment = FindFragment(storyFragmentNameInDatabase);
    return fragment && ArticyLuaHelper::IsTrue(fragment->storyFragmentProperties.storyFragmentCondition);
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

void WarEvents::Forget() {
    const Ref<WarOperation>& operation = Managers::Instance()->WarOperationManager()->GetCurrentOperation();
    ForgetFragmentsOf(operation->GetWarFlowEvents());
    ForgetFragmentsOf(operation->GetTileAllegianceChangeEvents());
    ForgetFragmentsOf(operation->GetWarStartBattleEvents());
    if (WarOperationManager::IsTutorial())
        ForgetFragment(WarConfiguration::Instance()->tutorialStartingDecisionNameInDatabase);
    for (const Ref<WarTile>& tile : Map().GetEnabledTiles())
        tile->Events().Forget();
}
