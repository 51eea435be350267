#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/flow/StoryFragmentData.h"

#include <string>

// What a bill says, and what either answer changes.
struct BillProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string hubTitle; // on its token's button
    std::string hubDescription;
    std::string signVariables; // an instruction
    std::string vetoVariables; // an instruction
    std::string isVetoDisabledCondition;
};

// A bill that the player signs or vetoes.
class BillData : public StoryFragmentData {
public:
    static const RecordKind kind;

    BillProperties billProperties;
};
