#include "narrative/records/people/CharacterCustomizationOptionData.h"

const FieldTable CharacterCustomizationOptionProperties::table = {
    Text<&CharacterCustomizationOptionProperties::title>("Title"),
    Text<&CharacterCustomizationOptionProperties::condition>("Condition", Means::Condition),
    Text<&CharacterCustomizationOptionProperties::instruction>("Instruction", Means::Instruction),
    Picture<&CharacterCustomizationOptionProperties::imagePath>("ImageName", "Character Customization"),
};

const RecordKind CharacterCustomizationOptionData::kind = {
    "IsCharacterCustomizationOption",
    New<CharacterCustomizationOptionData>,
    {Block<&CharacterCustomizationOptionData::characterCustomizationOptionProperties>()}};
