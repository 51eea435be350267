#include "narrative/records/people/CompassData.h"

const FieldTable CompassProperties::table = {
    Text<&CompassProperties::title>("CompassTitle"),
    Text<&CompassProperties::configuration>("CompassConfiguration", Means::Record("CompassConfiguration")),
    TextList<&CompassProperties::characterGroups>("CharacterGroup", 2,
                                                  Means::Record("CompassCharacterGroup")),
};

const RecordKind CompassData::kind = {
    "IsCompass",
    New<CompassData>,
    {Block<&CompassData::compassProperties>(), Block<&CompassData::appBundleProperties>()}};
