#include "narrative/records/map/ConditionalTokenStatusEffectGroupData.h"

const FieldTable ConditionalTokenStatusEffectGroupProperties::table = {
    Pairs<&ConditionalTokenStatusEffectGroupProperties::statusEffectConditions>(
        10, {Text<&StatusEffectCondition::condition>("Condition", Means::Condition),
             Text<&StatusEffectCondition::statusEffect>("StatusEffect", Means::Record("TokenStatusEffect"))}),
};

const RecordKind ConditionalTokenStatusEffectGroupData::kind = {
    "IsConditionalTokenStatusEffectGroup",
    New<ConditionalTokenStatusEffectGroupData>,
    {Block<&ConditionalTokenStatusEffectGroupData::conditionalTokenStatusEffectGroupProperties>()}};
