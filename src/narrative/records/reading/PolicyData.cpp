#include "narrative/records/reading/PolicyData.h"

const FieldTable PolicyProperties::table = {
    Text<&PolicyProperties::isEnabledVariable>("IsEnabledVariable", Means::Variable),
    Text<&PolicyProperties::title>("Title"),
    Text<&PolicyProperties::description>("Description"),
    Bool<&PolicyProperties::isNotificationActive>("IsNotificationActive"),
};

const RecordKind PolicyData::kind = {
    "IsPolicy",
    New<PolicyData>,
    {Block<&PolicyData::policyProperties>(), Block<&PolicyData::overviewCategoryProperties>(),
     Block<&PolicyData::appBundleProperties>(), Block<&PolicyData::tagsProperties>()}};
