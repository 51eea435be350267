#pragma once

#include <string>

// What an option changes when it is chosen, whatever kind of page offers it.
struct PageChoice {
    template <typename Option, typename Properties>
    PageChoice(const Option& option, const Properties& properties)
        : nameInDatabase(option.nameInDatabase),
          instruction(properties.instruction),
          counterIncrement(properties.panelCounterIncrement),
          barIncrement(properties.panelBarIncrement) {}

    std::string nameInDatabase;
    std::string instruction;
    int counterIncrement;
    int barIncrement;
};
