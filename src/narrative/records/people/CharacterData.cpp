#include "narrative/records/people/CharacterData.h"

const FieldTable CharacterProperties::table = {
    Text<&CharacterProperties::name>("CharacterName"),
    Text<&CharacterProperties::title>("CharacterTitle"),
    Text<&CharacterProperties::colourHexCode>("ColourHexCode", Means::Colour),
    Picture<&CharacterProperties::portraitImagePath>("PortraitImageName", "Portraits"),
    Bool<&CharacterProperties::isPlayer>("IsPlayer"),
    Bool<&CharacterProperties::noCodexEntry>("NoCodexEntry"),
};

const RecordKind CharacterData::kind = {"IsCharacter",
                                        New<CharacterData>,
                                        {Block<&CharacterData::characterProperties>(),
                                         Block<&CharacterData::appBundleProperties>(),
                                         Block<&CharacterData::tagsProperties>()}};
