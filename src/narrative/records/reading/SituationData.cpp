#include "narrative/records/reading/SituationData.h"

const FieldTable SituationProperties::table = {
    Text<&SituationProperties::isEnabledVariable>("IsEnabledVariable", Means::Variable),
    Text<&SituationProperties::title>("Title"),
    Text<&SituationProperties::description>("Description"),
    Bool<&SituationProperties::isNotificationActive>("IsNotificationActive"),
    Enumeration<&SituationProperties::situationSeverity>("Severity"),
};

const RecordKind SituationData::kind = {
    "IsSituation",
    New<SituationData>,
    {Block<&SituationData::situationProperties>(), Block<&SituationData::overviewCategoryProperties>(),
     Block<&SituationData::appBundleProperties>(), Block<&SituationData::tagsProperties>()}};
