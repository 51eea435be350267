#include "narrative/records/map/CountryDetailsDemographicData.h"

#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Texts.h"

const FieldTable CountryDetailsDemographicProperties::table = {
    Text<&CountryDetailsDemographicProperties::title>("Title"),
    Enumeration<&CountryDetailsDemographicProperties::graphFunctionalityType>("GraphFunctionalityType"),
    Pairs<&CountryDetailsDemographicProperties::demographicValues>(
        6, {Text<&CountryDetailsDemographicValue::demographicTitle>("Name"),
            Decimal<&CountryDetailsDemographicValue::demographicValue>("Value")}),
};

const RecordKind CountryDetailsDemographicData::kind = {
    "IsCountryDetailsDemographic",
    New<CountryDetailsDemographicData>,
    {Block<&CountryDetailsDemographicData::countryDetailsDemographicProperties>(),
     Block<&CountryDetailsDemographicData::appBundleProperties>()}};

void CountryDetailsDemographicData::SetDemographicValues(std::vector<CountryDetailsDemographicValue> values) {
    auto& kept = countryDetailsDemographicProperties.demographicValues;
    const RecordField& valueColumn = FieldOf(&kept).columns.back();
    for (std::size_t i = 0; i < kept.size(); ++i)
        WriteField(valueColumn.titles[i], i < values.size() ? NumberText(values[i].demographicValue) : "");
    kept = std::move(values);
}
