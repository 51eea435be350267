#include "narrative/records/map/CountryDetailsPanelData.h"

const FieldTable CountryDetailsPanelProperties::table = {
    Text<&CountryDetailsPanelProperties::title>("Title"),
    Text<&CountryDetailsPanelProperties::subtitle>("Subtitle"),
    Picture<&CountryDetailsPanelProperties::imagePath>("ImageName", "Codex Entries"),
    Text<&CountryDetailsPanelProperties::leader>("Leader"),
    Text<&CountryDetailsPanelProperties::government>("Government"),
    Text<&CountryDetailsPanelProperties::capital>("Capital"),
    Text<&CountryDetailsPanelProperties::officialLanguage>("OfficialLanguage"),
    Text<&CountryDetailsPanelProperties::gdpWorldRank>("GDPWorldRank"),
    TextList<&CountryDetailsPanelProperties::playerCountryStatusEffects>("StatusEffect", 9,
                                                                         Means::Record("TokenStatusEffect")),
    TextList<&CountryDetailsPanelProperties::conditionalStatusEffectGroups>(
        "ConditionalStatusEffectGroup", 6, Means::Record("ConditionalTokenStatusEffectGroup")),
    Text<&CountryDetailsPanelProperties::codexEntry>("CodexEntry", Means::Record("CodexEntry")),
    TextList<&CountryDetailsPanelProperties::demographics>("Demographic", 6,
                                                           Means::Record("CountryDetailsDemographic")),
};

const RecordKind CountryDetailsPanelData::kind = {
    "IsCountryDetailsPanel",
    New<CountryDetailsPanelData>,
    {Block<&CountryDetailsPanelData::countryDetailsPanelProperties>(),
     Block<&CountryDetailsPanelData::appBundleProperties>()}};
