#include "narrative/records/flow/DecisionData.h"

const FieldTable DecisionProperties::table = {
    Text<&DecisionProperties::title>("DecisionName"),
    Text<&DecisionProperties::description>("DecisionDescription"),
    Text<&DecisionProperties::hubTitle>("HubDecisionName"),
    Text<&DecisionProperties::hubDescription>("HubDecisionDescription"),
    Slots<&DecisionProperties::options>(
        6, {RawText<&DecisionOption::condition>("DecisionOptionCondition", Means::Condition),
            Required(RawText<&DecisionOption::text>("DecisionOptionText")),
            RawText<&DecisionOption::instruction>("DecisionOptionInstruction", Means::Instruction)}),
};

const RecordKind DecisionData::kind = {
    "IsDecision",
    New<DecisionData>,
    {Block<&DecisionData::assignedTokenProperties>(), Block<&DecisionData::storyFragmentProperties>(),
     Block<&DecisionData::decisionProperties>(), Block<&DecisionData::appBundleProperties>(),
     Block<&DecisionData::tagsProperties>()}};
