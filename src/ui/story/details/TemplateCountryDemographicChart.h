#pragma once

#include "platform/scene/Component.h"

class Chart;
class CountryDetailsDemographicData;
class Text;

// One chart of the country's yearbook: shares in per cent, of a record's own values or counted in its cities.
class TemplateCountryDemographicChart : public Component {
public:
    static void Describe(Description<TemplateCountryDemographicChart>& description);

    void Setup(const CountryDetailsDemographicData& demographic);

private:
    Ref<Chart> chart;
    Ref<Text> chartTitle;
};
