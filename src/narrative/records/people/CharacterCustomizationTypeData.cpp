#include "narrative/records/people/CharacterCustomizationTypeData.h"

const FieldTable CharacterCustomizationTypeProperties::table = {
    Enumeration<&CharacterCustomizationTypeProperties::customizationType>("CustomizationType"),
    TextList<&CharacterCustomizationTypeProperties::customizationOptions>(
        "Option", 18, Means::Record("CharacterCustomizationOption")),
};

const RecordKind CharacterCustomizationTypeData::kind = {
    "IsCharacterCustomizationType",
    New<CharacterCustomizationTypeData>,
    {Block<&CharacterCustomizationTypeData::characterCustomizationTypeProperties>()}};
