#include "narrative/records/StepData.h"

const FieldTable StepProperties::table = {
    TextList<&StepProperties::storyFragments>("StoryFragment", 12),
    Text<&StepProperties::onStepStartInstruction>("OnStepStartInstruction"),
};

const RecordKind StepData::kind = {"IsStep", New<StepData>, {Block<&StepData::stepProperties>()}};
