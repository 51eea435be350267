#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// When an operation starts and ends, and where its outcome is kept.
struct OperationProperties : PropertyBlock {
    static const FieldTable table;

    std::string operationName;
    std::string operationStartCondition;
    std::string isOperationFinishedEarly; // a condition
    std::string resultVariable;           // true for a win
    bool isTutorial = false;
    bool isFinished = false;
    std::string resultConditionalInstruction;
    std::string winReport;
    std::string loseReport;
    std::string totalEnemyDeadVariable;
    std::string totalPlayerDeadVariable;
    std::vector<std::string> phases; // war fragments, in order
};

// A war operation of one to three phases.
class OperationData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsFinished() const { return operationProperties.isFinished; }
    void SetIsFinished(bool isFinished) { Store(operationProperties.isFinished, isFinished); }

    // Ends it for good: nothing of it stays on the map or in the save.
    void FinishOperation();

    OperationProperties operationProperties;
    AppBundleProperties appBundleProperties;
};
