#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// Who gives an opinion, and when.
struct DecreeApprovalCharacterProperties : PropertyBlock {
    static const FieldTable table;

    std::string condition; // empty: always
    std::string character;
    std::string characterTitleOverride; // empty: the character's own title
};

// A character whose opinion on decrees is asked.
class DecreeApprovalCharacterData : public NarrativeRecord {
public:
    static const RecordKind kind;

    DecreeApprovalCharacterProperties decreeApprovalCharacterProperties;
};
