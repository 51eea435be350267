#pragma once

#include "platform/assets/DataAsset.h"

#include <string>
#include <vector>

// Everybody who made the game, and whose work it uses.
class Credits : public DataAsset<Credits> {
public:
    struct Section {
        std::string title;
        std::vector<std::string> lines;
        std::string storyPack; // only in its credits; none: in all

        static void Describe(Description<Section>& description) {
            description.Fields<&Section::title, &Section::lines, &Section::storyPack>();
        }
    };

    static void Describe(Description<Credits>& description) { description.Fields<&Credits::sections>(); }

    std::vector<Section> sections;
};
