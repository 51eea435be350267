#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/map/EthnicityProperties.h"
#include "narrative/records/map/ReligionProperties.h"
#include "narrative/records/map/TokenData.h"

#include <string>
#include <utility>
#include <vector>

// What the map shows and tells of a city.
struct CityTokenProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    double population = 0;
    double gdp = 0;
    std::string imagePath;
    std::string soundEffect; // when its panel opens
    bool isTokenEnabled = false;
    bool hasNewStatusEffect = false; // since its panel was last open
    std::vector<std::string> tokenStatusEffects;
    std::vector<std::string> conditionalStatusEffectGroups;
};

// A city on the map.
class CityTokenData : public TokenData {
public:
    static const RecordKind kind;

    const std::string& Title() const override { return cityTokenProperties.title; }
    const std::string& Subtitle() const override { return cityTokenProperties.subtitle; }
    bool IsTokenEnabled() const override { return cityTokenProperties.isTokenEnabled; }
    void SetIsTokenEnabled(bool isEnabled) override { Store(cityTokenProperties.isTokenEnabled, isEnabled); }
    bool CarriesStatusEffects() const override { return true; }
    const std::vector<std::string>& TokenStatusEffects() const override {
        return cityTokenProperties.tokenStatusEffects;
    }
    void SetTokenStatusEffects(std::vector<std::string> names) override {
        Store(cityTokenProperties.tokenStatusEffects, std::move(names));
    }
    const std::vector<std::string>& ConditionalStatusEffectGroups() const override {
        return cityTokenProperties.conditionalStatusEffectGroups;
    }
    bool HasNewStatusEffect() const override { return cityTokenProperties.hasNewStatusEffect; }
    void SetHasNewStatusEffect(bool hasNew) override {
        StoreReading(cityTokenProperties.hasNewStatusEffect, hasNew);
    }
    void SetTitle(std::string title) { Store(cityTokenProperties.title, std::move(title)); }
    void SetSubtitle(std::string subtitle) { Store(cityTokenProperties.subtitle, std::move(subtitle)); }
    double GDP() const { return cityTokenProperties.gdp; }
    void SetGDP(double gdp) { Store(cityTokenProperties.gdp, gdp); }
    double Population() const { return cityTokenProperties.population; }
    void SetPopulation(double population) { Store(cityTokenProperties.population, population); }

    CityTokenProperties cityTokenProperties;
    EthnicityProperties ethnicityProperties;
    ReligionProperties religionProperties;
    AppBundleProperties appBundleProperties;
};
