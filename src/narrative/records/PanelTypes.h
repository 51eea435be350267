#pragma once

#include <string>

// What panels show and records hold. It stands apart from the panels so that a record needs nothing of the
// interface.

// The tabs of the overview.
enum class OverviewCategoryType { Military = 0, Law = 1, Economy = 2, Welfare = 3, Order = 4, Diplomacy = 5 };

// The parts of the player character's portrait.
enum class CharacterCustomizationType {
    Background = 0,
    Attire = 1,
    Hair = 2,
    FacialHair = 3,
    Accessories = 4
};

// Where a chart of the country details takes its values from.
enum class GraphFunctionalityType {
    ManualDataValues = 0,
    TotalEthnicity = 1,
    TotalReligion = 2,
    PopulationPerRegion = 3,
    GDPPerRegion = 4
};

// One value of a chart of the country details.
struct CountryDetailsDemographicValue {
    std::string demographicTitle;
    double demographicValue = 0;
};

// What the menus offer for a story pack.
enum class StorySelectionState { Finished = 0, StartStory = 1 };
