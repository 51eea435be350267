#include "narrative/records/map/CityTokenData.h"

const FieldTable CityTokenProperties::table = {
    Text<&CityTokenProperties::title>("Title"),
    Text<&CityTokenProperties::subtitle>("Subtitle"),
    Decimal<&CityTokenProperties::population>("Population"),
    Decimal<&CityTokenProperties::gdp>("GDP"),
    Picture<&CityTokenProperties::imagePath>("CityImageName", "Codex Entries"),
    Text<&CityTokenProperties::soundEffect>("SoundEffect", Means::File("Audio/Token SFX/*.wav")),
    Bool<&CityTokenProperties::isTokenEnabled>("IsTokenEnabled"),
    Bool<&CityTokenProperties::hasNewStatusEffect>("HasNewStatusEffect"),
    TextList<&CityTokenProperties::tokenStatusEffects>("StatusEffect", 9, Means::Record("TokenStatusEffect")),
    TextList<&CityTokenProperties::conditionalStatusEffectGroups>(
        "ConditionalStatusEffectGroup", 6, Means::Record("ConditionalTokenStatusEffectGroup")),
};

const RecordKind CityTokenData::kind = {
    "IsCityToken",
    New<CityTokenData>,
    {Block<&CityTokenData::cityTokenProperties>(), Block<&CityTokenData::ethnicityProperties>(),
     Block<&CityTokenData::religionProperties>(), Block<&CityTokenData::appBundleProperties>()}};
