#include "narrative/records/people/AdvisorsPageData.h"

const FieldTable AdvisorsPageProperties::table = {
    Text<&AdvisorsPageProperties::name>("PageName"),
    Trimmed(Picture<&AdvisorsPageProperties::imagePath>("PageIcon", "Connections")),
    TextList<&AdvisorsPageProperties::positions>("Position", 12, Means::Record("ConnectionPosition")),
};

const RecordKind AdvisorsPageData::kind = {
    "IsAdvisorsPage", New<AdvisorsPageData>, {Block<&AdvisorsPageData::advisorsPageProperties>()}};
