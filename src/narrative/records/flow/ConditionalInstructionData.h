#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// When a rule is looked at, and its instructions with their conditions.
struct ConditionalInstructionProperties : PropertyBlock {
    static const FieldTable table;

    struct ConditionalInstruction {
        std::string condition; // empty: always
        std::string instruction;
    };

    int priority = 0; // the highest come first
    bool checkPerTurn = false;
    bool checkPerStep = false;
    bool checkPerStoryFragment = false;
    int checkOnTurnNo = 0; // with the step: as that step begins
    int checkOnStepNo = 0;
    bool isOneTime = false;
    bool isDone = false;
    std::vector<ConditionalInstruction> conditionalInstructions;
};

// A rule of the story that changes things when its conditions hold at the end of a fragment, a step or a
// turn.
class ConditionalInstructionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    int Priority() const { return conditionalInstructionProperties.priority; }
    void SetPriority(int priority) { Store(conditionalInstructionProperties.priority, priority); }
    int CheckOnTurnNo() const { return conditionalInstructionProperties.checkOnTurnNo; }
    void SetCheckOnTurnNo(int turnNo) { Store(conditionalInstructionProperties.checkOnTurnNo, turnNo); }
    int CheckOnStepNo() const { return conditionalInstructionProperties.checkOnStepNo; }
    void SetCheckOnStepNo(int stepNo) { Store(conditionalInstructionProperties.checkOnStepNo, stepNo); }
    bool IsDone() const { return conditionalInstructionProperties.isDone; }
    void SetIsDone(bool isDone) { Store(conditionalInstructionProperties.isDone, isDone); }

    ConditionalInstructionProperties conditionalInstructionProperties;
    AppBundleProperties appBundleProperties;
};
