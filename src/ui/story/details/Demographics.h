#pragma once

#include "narrative/records/map/CountryDetailsDemographicData.h"

#include <string>
#include <vector>

// What a demographic record says now, in per cent. What is counted in the cities stays out of the record.
class Demographics {
public:
    struct Share {
        std::string name;
        float percentage = 0.0f; // with one decimal; together they are 100
    };

    // Nothing where all values are 0.
    static std::vector<Share> SharesOf(const CountryDetailsDemographicData& demographic);
};
