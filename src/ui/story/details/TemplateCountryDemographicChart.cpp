#include "ui/story/details/TemplateCountryDemographicChart.h"

#include "platform/scene/Description.h"
#include "platform/ui/Chart.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/details/Demographics.h"

static const ComponentClass<TemplateCountryDemographicChart> registration;

void TemplateCountryDemographicChart::Describe(Description<TemplateCountryDemographicChart>& description) {
    description
        .Fields<&TemplateCountryDemographicChart::chart, &TemplateCountryDemographicChart::chartTitle>();
}

void TemplateCountryDemographicChart::Setup(const CountryDetailsDemographicData& demographic) {
    StoryText::Show(chartTitle, demographic.countryDetailsDemographicProperties.title);
    chart->categories.clear();
    chart->series.clear();
    for (const Demographics::Share& share : Demographics::SharesOf(demographic)) {
        chart->categories.push_back(share.name);
        chart->series.push_back({share.name, {share.percentage}});
    }
    chart->Redraw();
}
