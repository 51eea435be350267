#include "narrative/records/people/CompassTitleData.h"

const FieldTable CompassTitleProperties::table = {
    Text<&CompassTitleProperties::mainTitle>("MainTitle"),
    Text<&CompassTitleProperties::titleVariable>("TitleVariable", Means::Variable),
    Slots<&CompassTitleProperties::titleConditions>(
        16, {Required(RawText<&CompassTitleCondition::condition>("Condition", Means::Condition)),
             Required(RawText<&CompassTitleCondition::text>("Text"))}),
};

const RecordKind CompassTitleData::kind = {
    "IsCompassTitle",
    New<CompassTitleData>,
    {Block<&CompassTitleData::compassTitleProperties>(), Block<&CompassTitleData::appBundleProperties>()}};
