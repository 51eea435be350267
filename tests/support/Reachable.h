#pragma once

#include "support/ScreenReader.h"

#include <optional>
#include <string>

class Selectable;

// What a press would get to, of all that the screen shows. Things are named as ScreenReader says.
class Reachable {
public:
    static std::optional<ScreenReader::Place> Find(const std::string& name);
    // It is scrolled away, or lies under the arrow that leads on.
    static bool IsFurtherDown(const std::string& name);
    // For the end of "Expected ...".
    static std::string WhyNot(const std::string& name);
    // Nobody gives one before it can be read.
    static bool IsAnswer(const Selectable& control);
};
