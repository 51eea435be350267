#include "narrative/records/StoryFragmentProperties.h"

const FieldTable StoryFragmentProperties::table = {
    Bool<&StoryFragmentProperties::isDone>("IsDone"),
    Text<&StoryFragmentProperties::storyFragmentCondition>("StoryFragmentCondition"),
    Text<&StoryFragmentProperties::onStoryFragmentEndInstruction>("OnStoryFragmentEndInstruction"),
    Text<&StoryFragmentProperties::onStoryFragmentBeginInstruction>("OnStoryFragmentBeginInstruction"),
};
