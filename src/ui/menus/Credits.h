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
            description.Field("title", &Section::title)
                .Field("lines", &Section::lines)
                .Field("storyPack", &Section::storyPack);
        }
    };

    static void Describe(Description<Credits>& description) {
        description.Field("sections", &Credits::sections);
    }

    std::vector<Section> sections;
};
