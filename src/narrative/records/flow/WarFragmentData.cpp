#include "narrative/records/flow/WarFragmentData.h"

const FieldTable WarFragmentProperties::table = {
    Text<&WarFragmentProperties::hubWarFragmentTitle>("HubWarFragmentTitle"),
    Text<&WarFragmentProperties::hubWarFragmentSubtitle>("HubWarFragmentSubtitle"),
    Text<&WarFragmentProperties::operation>("Operation", Means::Record("Operation")),
};

const RecordKind WarFragmentData::kind = {
    "IsWarFragment",
    New<WarFragmentData>,
    {Block<&WarFragmentData::assignedTokenProperties>(), Block<&WarFragmentData::storyFragmentProperties>(),
     Block<&WarFragmentData::warFragmentProperties>(), Block<&WarFragmentData::appBundleProperties>(),
     Block<&WarFragmentData::tagsProperties>()}};
