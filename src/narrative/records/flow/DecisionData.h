#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/flow/StoryFragmentData.h"

#include <string>
#include <vector>

// What a decision asks, and the answers to choose from.
struct DecisionProperties : PropertyBlock {
    static const FieldTable table;

    struct DecisionOption {
        std::string condition;
        std::string text;
        std::string instruction;
    };

    std::string title;
    std::string description;
    std::string hubTitle; // on its token's button
    std::string hubDescription;
    std::vector<DecisionOption> options;
};

// A decision between several options.
class DecisionData : public StoryFragmentData {
public:
    static const RecordKind kind;

    DecisionProperties decisionProperties;
};
