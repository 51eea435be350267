#include "narrative/records/FactionsPageData.h"

const FieldTable FactionsPageProperties::table = {
    Text<&FactionsPageProperties::name>("PageName"),
    Picture<&FactionsPageProperties::imagePath>("PageIcon", "Connections"),
    TextList<&FactionsPageProperties::factions>("Faction", 6),
    TextList<&FactionsPageProperties::positions>("Position", 6),
};

const RecordKind FactionsPageData::kind = {
    "IsFactionsPage", New<FactionsPageData>, {Block<&FactionsPageData::factionsPageProperties>()}};
