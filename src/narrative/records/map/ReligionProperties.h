#pragma once

#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The faiths of a city with their shares.
struct ReligionProperties : PropertyBlock {
    static const FieldTable table;

    struct ReligionData {
        std::string name;
        double value = 0;
    };

    std::vector<ReligionData> religionDatas;
};
