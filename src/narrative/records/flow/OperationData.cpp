#include "narrative/records/flow/OperationData.h"

#include "narrative/StoryHost.h"

const FieldTable OperationProperties::table = {
    Text<&OperationProperties::operationName>("OperationName"),
    Text<&OperationProperties::operationStartCondition>("OperationStartCondition", Means::Condition),
    Text<&OperationProperties::isOperationFinishedEarly>("IsOperationFinishedEarly", Means::Condition),
    Text<&OperationProperties::resultVariable>("ResultVariable", Means::Variable),
    Bool<&OperationProperties::isTutorial>("IsTutorial"),
    Bool<&OperationProperties::isFinished>("IsFinished"),
    Text<&OperationProperties::resultConditionalInstruction>("ResultConditionalInstruction",
                                                             Means::Record("ConditionalInstruction")),
    Text<&OperationProperties::winReport>("WinReport", Means::Record("Report")),
    Text<&OperationProperties::loseReport>("LoseReport", Means::Record("Report")),
    Text<&OperationProperties::totalEnemyDeadVariable>("TotalEnemyDeadVariable", Means::Variable),
    Text<&OperationProperties::totalPlayerDeadVariable>("TotalPlayerDeadVariable", Means::Variable),
    TextList<&OperationProperties::phases>("Phase", 3, Means::Record("WarFragment")),
};

const RecordKind OperationData::kind = {
    "IsOperation",
    New<OperationData>,
    {Block<&OperationData::operationProperties>(), Block<&OperationData::appBundleProperties>()}};

void OperationData::FinishOperation() {
    SetIsFinished(true);
    StoryHost::Instance().endOperation();
}
