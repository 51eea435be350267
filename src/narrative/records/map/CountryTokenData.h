#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/map/TokenData.h"

#include <string>
#include <utility>
#include <vector>

// What the map shows and tells of a country.
struct CountryTokenProperties : PropertyBlock {
    static const FieldTable table;

    enum class RelationsType {
        Hostile = 0,
        Unfriendly = 1,
        Neutral = 2,
        Friendly = 3,
        Allied = 4,
        AtWar = 5
    };
    enum class MilitaryStrengthType { Weak = 0, Equivalent = 1, Strong = 2, Overwhelming = 3 };

    std::string title;
    std::string subtitle;
    RelationsType relations{};
    int gdpWorldRank = 0;
    double population = 0;
    std::string capital;
    std::string president;
    std::string language;
    std::string government;
    std::string bannerImagePath;
    std::string bannerAvatarImagePath;
    std::string backdropImagePath;
    std::string flagImagePath;
    std::string countryColourHexCode;
    std::string soundEffect; // when its panel opens
    bool isTokenEnabled = false;
    bool hasNewStatusEffect = false; // since its panel was last open
    std::vector<std::string> tokenStatusEffects;
    std::vector<std::string> conditionalStatusEffectGroups;

    // The result beside the first condition that holds; with none, the one after the last condition.
    static MilitaryStrengthType CalculateMilitaryStrength(const std::string& nameInDatabase);
};

// A country on the map.
class CountryTokenData : public TokenData {
public:
    static const RecordKind kind;

    const std::string& Title() const override { return countryTokenProperties.title; }
    const std::string& Subtitle() const override { return countryTokenProperties.subtitle; }
    bool IsTokenEnabled() const override { return countryTokenProperties.isTokenEnabled; }
    void SetIsTokenEnabled(bool isEnabled) override {
        Store(countryTokenProperties.isTokenEnabled, isEnabled);
    }
    bool CarriesStatusEffects() const override { return true; }
    const std::vector<std::string>& TokenStatusEffects() const override {
        return countryTokenProperties.tokenStatusEffects;
    }
    void SetTokenStatusEffects(std::vector<std::string> names) override {
        Store(countryTokenProperties.tokenStatusEffects, std::move(names));
    }
    CountryTokenProperties::RelationsType Relations() const { return countryTokenProperties.relations; }
    void SetRelations(CountryTokenProperties::RelationsType relations) {
        Store(countryTokenProperties.relations, relations);
    }
    int GDPWorldRank() const { return countryTokenProperties.gdpWorldRank; }
    void SetGDPWorldRank(int rank) { Store(countryTokenProperties.gdpWorldRank, rank); }
    double Population() const { return countryTokenProperties.population; }
    void SetPopulation(double population) { Store(countryTokenProperties.population, population); }
    const std::string& Capital() const { return countryTokenProperties.capital; }
    void SetCapital(std::string capital) { Store(countryTokenProperties.capital, std::move(capital)); }
    const std::string& President() const { return countryTokenProperties.president; }
    void SetPresident(std::string president) {
        Store(countryTokenProperties.president, std::move(president));
    }
    const std::string& Language() const { return countryTokenProperties.language; }
    void SetLanguage(std::string language) { Store(countryTokenProperties.language, std::move(language)); }
    const std::string& Government() const { return countryTokenProperties.government; }
    void SetGovernment(std::string government) {
        Store(countryTokenProperties.government, std::move(government));
    }
    const std::vector<std::string>& ConditionalStatusEffectGroups() const override {
        return countryTokenProperties.conditionalStatusEffectGroups;
    }
    bool HasNewStatusEffect() const override { return countryTokenProperties.hasNewStatusEffect; }
    void SetHasNewStatusEffect(bool hasNew) override {
        StoreReading(countryTokenProperties.hasNewStatusEffect, hasNew);
    }

    // Compared with the player's country. Follows the story: it is worked out at every call.
    CountryTokenProperties::MilitaryStrengthType MilitaryStrength() const;

    CountryTokenProperties countryTokenProperties;
    AppBundleProperties appBundleProperties;
};
