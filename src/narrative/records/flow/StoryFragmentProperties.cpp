#include "narrative/records/flow/StoryFragmentProperties.h"

const FieldTable StoryFragmentProperties::table = {
    Bool<&StoryFragmentProperties::isDone>("IsDone"),
    Text<&StoryFragmentProperties::storyFragmentCondition>("StoryFragmentCondition", Means::Condition),
    Text<&StoryFragmentProperties::onStoryFragmentEndInstruction>("OnStoryFragmentEndInstruction",
                                                                  Means::Instruction),
    Text<&StoryFragmentProperties::onStoryFragmentBeginInstruction>("OnStoryFragmentBeginInstruction",
                                                                    Means::Instruction),
};
