#include "narrative/records/OperationData.h"

#include "narrative/StoryHost.h"

const FieldTable OperationProperties::table = {
    Text<&OperationProperties::operationName>("OperationName"),
    Text<&OperationProperties::operationStartCondition>("OperationStartCondition"),
    Text<&OperationProperties::isOperationFinishedEarly>("IsOperationFinishedEarly"),
    Text<&OperationProperties::resultVariable>("ResultVariable"),
    Bool<&OperationProperties::isTutorial>("IsTutorial"),
    Bool<&OperationProperties::isFinished>("IsFinished"),
    Text<&OperationProperties::resultConditionalInstruction>("ResultConditionalInstruction"),
    Text<&OperationProperties::winReport>("WinReport"),
    Text<&OperationProperties::loseReport>("LoseReport"),
    Text<&OperationProperties::totalEnemyDeadVariable>("TotalEnemyDeadVariable"),
    Text<&OperationProperties::totalPlayerDeadVariable>("TotalPlayerDeadVariable"),
    TextList<&OperationProperties::phases>("Phase", 3),
};

const RecordKind OperationData::kind = {
    "IsOperation",
    New<OperationData>,
    {Block<&OperationData::operationProperties>(), Block<&OperationData::appBundleProperties>()}};

void OperationData::FinishOperation() {
    SetIsFinished(true);
    StoryHost::Instance().endOperation();
}
