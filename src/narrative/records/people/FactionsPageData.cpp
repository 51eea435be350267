#include "narrative/records/people/FactionsPageData.h"

const FieldTable FactionsPageProperties::table = {
    Text<&FactionsPageProperties::name>("PageName"),
    Picture<&FactionsPageProperties::imagePath>("PageIcon", "Connections"),
    TextList<&FactionsPageProperties::factions>("Faction", 6, Means::Record("Faction")),
    TextList<&FactionsPageProperties::positions>("Position", 6, Means::Record("ConnectionPosition")),
};

const RecordKind FactionsPageData::kind = {
    "IsFactionsPage", New<FactionsPageData>, {Block<&FactionsPageData::factionsPageProperties>()}};
