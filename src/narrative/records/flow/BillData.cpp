#include "narrative/records/flow/BillData.h"

const FieldTable BillProperties::table = {
    Text<&BillProperties::title>("BillName"),
    Text<&BillProperties::description>("BillDescription"),
    Text<&BillProperties::hubTitle>("HubBillName"),
    Text<&BillProperties::hubDescription>("HubBillDescription"),
    Text<&BillProperties::signVariables>("SignVariables", Means::Instruction),
    Text<&BillProperties::vetoVariables>("VetoVariables", Means::Instruction),
    Text<&BillProperties::isVetoDisabledCondition>("IsVetoDisabledCondition", Means::Condition),
};

const RecordKind BillData::kind = {
    "IsBill",
    New<BillData>,
    {Block<&BillData::assignedTokenProperties>(), Block<&BillData::storyFragmentProperties>(),
     Block<&BillData::billProperties>(), Block<&BillData::appBundleProperties>(),
     Block<&BillData::tagsProperties>()}};
