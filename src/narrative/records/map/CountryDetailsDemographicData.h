#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/PanelTypes.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// Where a chart takes its values from.
struct CountryDetailsDemographicProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    GraphFunctionalityType graphFunctionalityType{};
    std::vector<CountryDetailsDemographicValue> demographicValues;
};

// A chart of the player's country.
class CountryDetailsDemographicData : public NarrativeRecord {
public:
    static const RecordKind kind;

    const std::vector<CountryDetailsDemographicValue>& DemographicValues() const {
        return countryDetailsDemographicProperties.demographicValues;
    }
    // Only the values are written, and only as many as there were; the titles stay as they are.
    void SetDemographicValues(std::vector<CountryDetailsDemographicValue> values);

    CountryDetailsDemographicProperties countryDetailsDemographicProperties;
    AppBundleProperties appBundleProperties;
};
