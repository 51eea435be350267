#include "narrative/records/flow/ReportData.h"

const FieldTable ReportProperties::table = {
    WholeNumber<&ReportProperties::turnNo>("TurnNo"),
    Text<&ReportProperties::isEnabledVariable>("IsEnabledVariable", Means::Variable),
    Text<&ReportProperties::title>("Title"),
    Text<&ReportProperties::description>("Description"),
    Bool<&ReportProperties::isDone>("IsDone"),
    Bool<&ReportProperties::isNotificationActive>("IsNotificationActive"),
};

const RecordKind ReportData::kind = {
    "IsReport",
    New<ReportData>,
    {Block<&ReportData::reportProperties>(), Block<&ReportData::assignedTokenProperties>(),
     Block<&ReportData::appBundleProperties>(), Block<&ReportData::tagsProperties>()}};
