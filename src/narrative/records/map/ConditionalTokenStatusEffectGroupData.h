#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The status effects of a group with their conditions.
struct ConditionalTokenStatusEffectGroupProperties : PropertyBlock {
    static const FieldTable table;

    struct StatusEffectCondition {
        std::string condition;
        std::string statusEffect;
    };

    std::vector<StatusEffectCondition> statusEffectConditions;
};

// Status effects that come and go on a token as their conditions hold or not.
class ConditionalTokenStatusEffectGroupData : public NarrativeRecord {
public:
    static const RecordKind kind;

    ConditionalTokenStatusEffectGroupProperties conditionalTokenStatusEffectGroupProperties;
};
