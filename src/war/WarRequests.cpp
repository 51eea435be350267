#include "flow/WarRequests.h"

#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarFragmentEnd.h"
#include "war/operations/WarScreen.h"
#include "war/ui/WarProductionPanel.h"
#include "war/ui/WarTokenSelectionPanel.h"
#include "war/units/NationsArmy.h"

// None in a scene without a war.
static Ref<WarFlowManager> Flow() {
    return Managers::Instance()->WarFlowManager();
}

void WarRequests::PlayPhase(const Ref<WarFragmentData>& phase) {
    Flow()->SetupWarFragment(phase);
}

void WarRequests::EndBetweenPhases(const Ref<OperationData>& operation) {
    WarFragmentEnd::EndBetweenPhases(operation);
}

void WarRequests::GoOn() {
    const Ref<WarFlowManager> war = Flow();
    if (!war || !war->IsEventOpen())
        return;
    war->SetIsWarFlowPaused(false);
    WarScreen::GoOnWithMusic();
}

void WarRequests::TrainUnits() {
    if (const Ref<WarProductionPanel> yard = Panels::Instance()->WarProductionPanel())
        yard->Order(); // its queue says that they are in training
    NationsArmy::AddInTrainingUnitToTotalUnitOnTurnEnd();
}

bool WarRequests::IsFighting() {
    return Flow() && Flow()->IsFighting();
}

bool WarRequests::IsDeploying() {
    return Flow() && Flow()->IsDeploying();
}

bool WarRequests::IsEnemysTurn() {
    return Flow() && Flow()->IsDisplayingEnemyMoves();
}

void WarRequests::ShowUnitCard(bool isShown) {
    if (const Ref<WarTokenSelectionPanel> card = Panels::Instance()->WarTokenSelectionPanel())
        card->Object().SetActive(isShown);
}
