#include "ui/hud/journal/JournalTurns.h"

#include "platform/scene/Description.h"
#include "ui/hud/journal/TemplateJournalTurn.h"
#include "util/SContentCreator.h"

static const ComponentClass<JournalTurns> registration;

void JournalTurns::Describe(Description<JournalTurns>& description) {
    description.Fields<&JournalTurns::templateJournalTurn, &JournalTurns::nothingYet>();
}

void JournalTurns::Clear() {
    SContentCreator::RemoveAllInstances(Object(), instantiatedJournalTurns, true);
    nothingYet->SetActive(true);
}

SceneObject& JournalTurns::AddRow(const SceneObject& templateRow, int turnNo) {
    SceneObject& row = templateRow.Copy(&TurnOf(turnNo).Rows());
    row.SetActive(true);
    return row;
}

TemplateJournalTurn& JournalTurns::TurnOf(int turnNo) {
    bool isLatest = true;
    for (const Ref<TemplateJournalTurn>& turn : instantiatedJournalTurns) {
        if (turn->GetTurnNumber() == turnNo)
            return *turn.Get();
        isLatest = isLatest && turn->GetTurnNumber() < turnNo;
    }
    nothingYet->SetActive(false);
    TemplateJournalTurn& made =
        SContentCreator::GetInstance(*templateJournalTurn, Object(), instantiatedJournalTurns);
    made.Setup(turnNo, isLatest);
    if (isLatest)
        made.Object().SetSiblingIndex(0);
    return made;
}
