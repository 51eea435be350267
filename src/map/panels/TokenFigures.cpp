#include "map/panels/TokenFigures.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/map/CityTokenData.h"
#include "platform/scene/Texts.h"
#include "util/IntegerExtensions.h"

#include <algorithm>
#include <functional>

namespace {

std::string GetCurrency() {
    const Ref<StoryPackData> story = ArticyDataManager::CurrentStoryPackData();
    const std::string name = story ? story->nameInDatabase : "";
    if (name == "StoryPack_Main")
        return "KD";
    return name == "StoryPack_Vexla" ? "VQ" : "";
}

// Equal ones keep the order of the story.
std::string GetRankingText(const CityTokenData& city, double (CityTokenData::*figure)() const) {
    std::vector<Ref<CityTokenData>> cities = ArticyDataManager::CityTokensData();
    std::ranges::stable_sort(cities, std::greater(),
                             [figure](const auto& other) { return (other.Get()->*figure)(); });
    const auto place = std::ranges::find(cities, city.nameInDatabase,
                                         [](const auto& other) { return other->nameInDatabase; });
    return IntegerExtensions::DisplayWithSuffix(
        place == cities.end() ? 0 : static_cast<int>(place - cities.begin()) + 1);
}

} // namespace

std::string TokenFigures::GetPopulationText(double millions) {
    return NumberText(millions) + " Million";
}

std::string TokenFigures::GetGDPText(double billions) {
    return NumberText(billions) + " Billion " + GetCurrency();
}

std::string TokenFigures::GetPopulationRankingText(const CityTokenData& city) {
    return GetRankingText(city, &CityTokenData::Population);
}

std::string TokenFigures::GetGDPRankingText(const CityTokenData& city) {
    return GetRankingText(city, &CityTokenData::GDP);
}
