#include "ui/story/details/Demographics.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"

#include <algorithm>
#include <cmath>

namespace {

using Values = std::vector<CountryDetailsDemographicValue>;

constexpr std::size_t manyValues = 5; // from here on small ones are grouped
constexpr double smallPercentage = 2.0;
constexpr const char* groupName = "Others";

void Add(Values& values, const std::string& name, double amount) {
    const auto known = std::ranges::find(values, name, &CountryDetailsDemographicValue::demographicTitle);
    if (known == values.end())
        values.push_back({name, amount});
    else
        known->demographicValue += amount;
}

double Sum(const Values& values) {
    double sum = 0.0;
    for (const CountryDetailsDemographicValue& value : values)
        sum += value.demographicValue;
    return sum;
}

// The rest stands last, also where the story has no value of that name.
Values GroupSmallOnes(const Values& values) {
    if (values.size() < manyValues)
        return values;
    const double total = Sum(values);
    Values grouped;
    double rest = 0.0;
    for (const CountryDetailsDemographicValue& value : values) {
        const bool isSmall = value.demographicValue / total * 100.0 < smallPercentage;
        if (isSmall || value.demographicTitle == groupName)
            rest += value.demographicValue;
        else
            grouped.push_back(value);
    }
    if (rest > 0.0)
        grouped.push_back({groupName, rest});
    return grouped;
}

template <typename Count>
Values CountInCities(Count count) {
    Values values;
    for (const Ref<CityTokenData>& city : ArticyDataManager::CityTokensData())
        if (city->IsTokenEnabled())
            count(values, *city);
    return values;
}

Values FindValues(const CountryDetailsDemographicData& demographic) {
    switch (demographic.countryDetailsDemographicProperties.graphFunctionalityType) {
    case GraphFunctionalityType::ManualDataValues:
        return demographic.DemographicValues();
    case GraphFunctionalityType::TotalEthnicity:
        return GroupSmallOnes(CountInCities([](Values& values, const CityTokenData& city) {
            for (const auto& people : city.ethnicityProperties.ethnicityDatas)
                Add(values, people.name, people.value);
        }));
    case GraphFunctionalityType::TotalReligion:
        return GroupSmallOnes(CountInCities([](Values& values, const CityTokenData& city) {
            for (const auto& faith : city.religionProperties.religionDatas)
                Add(values, faith.name, faith.value);
        }));
    case GraphFunctionalityType::PopulationPerRegion:
        return CountInCities([](Values& values, const CityTokenData& city) {
            Add(values, city.Subtitle(), city.Population());
        });
    case GraphFunctionalityType::GDPPerRegion:
        return CountInCities(
            [](Values& values, const CityTokenData& city) { Add(values, city.Subtitle(), city.GDP()); });
    }
    return {};
}

} // namespace

std::vector<Demographics::Share> Demographics::SharesOf(const CountryDetailsDemographicData& demographic) {
    const Values values = FindValues(demographic);
    const double total = Sum(values);
    std::vector<Share> shares;
    if (total == 0.0)
        return shares;
    double shown = 0.0;
    for (const CountryDetailsDemographicValue& value : values) {
        const double percentage = std::round(value.demographicValue / total * 1000.0) / 10.0;
        shares.push_back({value.demographicTitle, static_cast<float>(percentage)});
        shown += percentage;
    }
    shares.back().percentage += static_cast<float>(100.0 - shown);
    return shares;
}
