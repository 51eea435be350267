#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <utility>
#include <vector>

// What a step offers and what starts with it.
struct StepProperties : PropertyBlock {
    static const FieldTable table;

    std::vector<std::string> storyFragments;
    std::string onStepStartInstruction;
};

// A step of a turn: the story fragments that are offered side by side.
class StepData : public NarrativeRecord {
public:
    static const RecordKind kind;

    const std::vector<std::string>& StoryFragments() const { return stepProperties.storyFragments; }
    void SetStoryFragments(std::vector<std::string> names) {
        Store(stepProperties.storyFragments, std::move(names));
    }

    StepProperties stepProperties;
};
