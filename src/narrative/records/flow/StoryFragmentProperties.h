#pragma once

#include "narrative/records/RecordField.h"

#include <string>

// What every story fragment has: whether it was played, when it is offered, and what it changes.
struct StoryFragmentProperties : PropertyBlock {
    static const FieldTable table;

    bool isDone = false;
    std::string storyFragmentCondition;
    std::string onStoryFragmentEndInstruction;
    std::string onStoryFragmentBeginInstruction;
};
