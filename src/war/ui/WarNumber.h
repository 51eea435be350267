#pragma once

#include "platform/graphics/Color.h"

#include <string>

class Text;

// How the panels of the war write numbers: changes with their sign, and in the colour of what has raised or
// lowered them.
class WarNumber {
public:
    static std::string WithSign(int value); // "+3", "-2", "0"
    static Color ColorOf(int modifier);
    static void Show(Text& text, int value, int modifier);
    // For a part of a text.
    static std::string Colored(int value, int modifier);
};
