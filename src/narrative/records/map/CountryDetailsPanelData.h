#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <utility>
#include <vector>

// The facts of the player's country.
struct CountryDetailsPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    std::string imagePath;
    std::string leader;
    std::string government;
    std::string capital;
    std::string officialLanguage;
    std::string gdpWorldRank;
    std::vector<std::string> playerCountryStatusEffects;
    std::vector<std::string> conditionalStatusEffectGroups;
    std::string codexEntry;
    std::vector<std::string> demographics;
};

// The player's own country and what lies on it.
class CountryDetailsPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    const std::string& Government() const { return countryDetailsPanelProperties.government; }
    void SetGovernment(std::string government) {
        Store(countryDetailsPanelProperties.government, std::move(government));
    }
    std::vector<std::string>& PlayerCountryStatusEffects() {
        return countryDetailsPanelProperties.playerCountryStatusEffects;
    }
    void SetPlayerCountryStatusEffects(std::vector<std::string> names) {
        Store(countryDetailsPanelProperties.playerCountryStatusEffects, std::move(names));
    }

    CountryDetailsPanelProperties countryDetailsPanelProperties;
    AppBundleProperties appBundleProperties;
};
