#include "narrative/records/map/EthnicityProperties.h"

const FieldTable EthnicityProperties::table = {
    Pairs<&EthnicityProperties::ethnicityDatas>(
        6, {Text<&EthnicityData::name>("EthnicityName"), Decimal<&EthnicityData::value>("EthnicityValue")}),
};
