#include "narrative/records/people/FactionData.h"

const FieldTable FactionProperties::table = {
    Text<&FactionProperties::title>("Title"),
    Text<&FactionProperties::description>("Description"),
    Picture<&FactionProperties::image>("ImageName", "Factions"),
    Text<&FactionProperties::factionColourHexCode>("FactionColourHexCode", Means::Colour),
};

const RecordKind FactionData::kind = {
    "IsFaction", New<FactionData>, {Block<&FactionData::factionProperties>()}};
