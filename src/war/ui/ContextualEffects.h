#pragma once

#include <string>
#include <vector>

class WarToken;

// What acts on a unit or city now, in words and with the icons of the values that it changes.
class ContextualEffects {
public:
    struct Effect {
        std::string name;
        std::string description; // a line for each value
    };

    static std::vector<Effect> Of(const WarToken& unit);
};
