#pragma once

#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The peoples of a city with their shares.
struct EthnicityProperties : PropertyBlock {
    static const FieldTable table;

    struct EthnicityData {
        std::string name;
        double value = 0;
    };

    std::vector<EthnicityData> ethnicityDatas;
};
