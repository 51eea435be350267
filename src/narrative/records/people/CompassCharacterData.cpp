#include "narrative/records/people/CompassCharacterData.h"

const FieldTable CompassCharacterProperties::table = {
    Text<&CompassCharacterProperties::character>("Character", Means::Record("Character")),
    WholeNumber<&CompassCharacterProperties::gridX>("GridX"),
    WholeNumber<&CompassCharacterProperties::gridY>("GridY"),
};

const RecordKind CompassCharacterData::kind = {"IsCompassCharacter",
                                               New<CompassCharacterData>,
                                               {Block<&CompassCharacterData::compassCharacterProperties>(),
                                                Block<&CompassCharacterData::appBundleProperties>()}};
