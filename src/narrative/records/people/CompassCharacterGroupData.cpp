#include "narrative/records/people/CompassCharacterGroupData.h"

const FieldTable CompassCharacterGroupProperties::table = {
    Text<&CompassCharacterGroupProperties::groupTitle>("GroupTitle"),
    TextList<&CompassCharacterGroupProperties::characters>("Character", 18,
                                                           Means::Record("CompassCharacter")),
};

const RecordKind CompassCharacterGroupData::kind = {
    "IsCompassCharacterGroup",
    New<CompassCharacterGroupData>,
    {Block<&CompassCharacterGroupData::compassCharacterGroupProperties>(),
     Block<&CompassCharacterGroupData::appBundleProperties>()}};
