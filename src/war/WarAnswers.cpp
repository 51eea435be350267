#include "flow/WarHost.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarFragmentEnd.h"
#include "war/ui/WarTokenSelectionPanel.h"
#include "war/units/NationsArmy.h"

namespace {

// None in stories without a war.
Ref<WarFlowManager> Flow() {
    return Managers::Instance()->WarFlowManager();
}

void GoOn() {
    if (const Ref<WarFlowManager> war = Flow())
        war->SetIsWarFlowPaused(false);
}

void ShowUnitCard(bool isShown) {
    if (const Ref<WarTokenSelectionPanel> card = Panels::Instance()->WarTokenSelectionPanel())
        card->Object().SetActive(isShown);
}

const bool isKnown = [] {
    WarHost::Instance() = {
        .playPhase = [](const Ref<WarFragmentData>& phase) { Flow()->SetupWarFragment(phase); },
        .endBetweenPhases = &WarFragmentEnd::EndBetweenPhases,
        .goOn = &GoOn,
        .trainUnits = &NationsArmy::AddInTrainingUnitToTotalUnitOnTurnEnd,
        .isFighting = [] { return Flow() && Flow()->IsFighting(); },
        .isDeploying = [] { return Flow() && Flow()->IsDeploying(); },
        .isEnemysTurn = [] { return Flow() && Flow()->IsDisplayingEnemyMoves(); },
        .showUnitCard = &ShowUnitCard};
    return true;
}();

} // namespace
