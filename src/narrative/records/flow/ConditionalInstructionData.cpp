#include "narrative/records/flow/ConditionalInstructionData.h"

// The conditions stand where they stand, with blanks between them; an instruction that isn't there has none.
static void OnePerInstruction(PairColumns& columns, const std::string&) {
    columns[0].resize(columns[1].size());
}

const FieldTable ConditionalInstructionProperties::table = {
    WholeNumber<&ConditionalInstructionProperties::priority>("Priority"),
    Bool<&ConditionalInstructionProperties::checkPerTurn>("CheckPerTurn"),
    Bool<&ConditionalInstructionProperties::checkPerStep>("CheckPerStep"),
    Bool<&ConditionalInstructionProperties::checkPerStoryFragment>("CheckPerStoryFragment"),
    WholeNumber<&ConditionalInstructionProperties::checkOnTurnNo>("CheckOnTurnNo"),
    WholeNumber<&ConditionalInstructionProperties::checkOnStepNo>("CheckOnStepNo"),
    Bool<&ConditionalInstructionProperties::isOneTime>("IsOneTime"),
    Bool<&ConditionalInstructionProperties::isDone>("IsDone"),
    Pairs<&ConditionalInstructionProperties::conditionalInstructions>(
        10,
        {KeepingBlanks(Text<&ConditionalInstruction::condition>("Condition", Means::Condition)),
         Text<&ConditionalInstruction::instruction>("Instruction", Means::Instruction)},
        OnePerInstruction),
};

const RecordKind ConditionalInstructionData::kind = {
    "IsConditionalInstruction",
    New<ConditionalInstructionData>,
    {Block<&ConditionalInstructionData::conditionalInstructionProperties>(),
     Block<&ConditionalInstructionData::appBundleProperties>()}};
