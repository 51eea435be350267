#pragma once

#include <string>

class CityTokenData;

// The figures of places, as they are written on the screen.
class TokenFigures {
public:
    static std::string GetPopulationText(double millions); // "2.5 Million"
    static std::string GetGDPText(double billions);        // "3.75 Billion KD"
    // Among all cities of the story: "2nd".
    static std::string GetPopulationRankingText(const CityTokenData& city);
    static std::string GetGDPRankingText(const CityTokenData& city);
};
