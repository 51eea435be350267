#include "narrative/records/flow/StepData.h"

const FieldTable StepProperties::table = {
    TextList<&StepProperties::storyFragments>("StoryFragment", 12, Means::StoryFragment),
    Text<&StepProperties::onStepStartInstruction>("OnStepStartInstruction", Means::Instruction),
};

const RecordKind StepData::kind = {"IsStep", New<StepData>, {Block<&StepData::stepProperties>()}};
