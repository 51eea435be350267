#pragma once

#include "narrative/TextMeaning.h"

#include <string>
#include <vector>

// What the story can speak of in a war. Its scripts and the files of its operations are checked by these.
namespace WarNames {

std::vector<std::string> Tiles(); // while the scene of a war stands
std::vector<std::string> Towns();
std::vector<std::string> KindsOfUnits();
std::vector<std::string> Sides();
std::vector<std::string> Effects();

inline constexpr TextMeaning Tile = Means::OneOf("tile", &Tiles);
inline constexpr TextMeaning Town = Means::OneOf("town", &Towns);
inline constexpr TextMeaning Unit = Means::File("War/Unit Types/*.asset");             // "Army_Tanks"
inline constexpr TextMeaning KindOfUnit = Means::OneOf("kind of unit", &KindsOfUnits); // "Tanks", of any army
inline constexpr TextMeaning Side = Means::OneOfAnyCase("side", &Sides);
inline constexpr TextMeaning Effect = Means::OneOfAnyCase("effect", &Effects);
inline constexpr TextMeaning Objective = Means::File("../labels/war/*.xml");

} // namespace WarNames
