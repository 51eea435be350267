#include "narrative/records/map/ReligionProperties.h"

const FieldTable ReligionProperties::table = {
    Pairs<&ReligionProperties::religionDatas>(
        6, {Text<&ReligionData::name>("ReligionName"), Decimal<&ReligionData::value>("ReligionValue")}),
};
