#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// A character's opinions with the conditions under which they hold; the first that does counts.
struct DecreeApprovalProperties : PropertyBlock {
    static const FieldTable table;

    struct DecreeApprovalCondition {
        std::string condition; // empty: always
        int approval = 0;      // above 0 for it, below 0 against it
    };

    std::string decreeApprovalCharacter;
    std::vector<DecreeApprovalCondition> decreeApprovalConditions;
};

// What a character thinks of a decree.
class DecreeApprovalData : public NarrativeRecord {
public:
    static const RecordKind kind;

    DecreeApprovalProperties decreeApprovalProperties;
};
