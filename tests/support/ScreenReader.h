#pragma once

#include "platform/graphics/Rectangle.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class SceneObject;
class Text;

// What a person sees on the screen, read from the loaded scenes.
//
// Things are named as a person would: by a text that they show ("New Game"), by a link in a text, or else by
// the end of their path in the tree ("Bill Panel/Veto").
class ScreenReader {
public:
    struct Place {
        SceneObject* object;
        Rectangle area; // pixels from the bottom left; a point for what stands on the map

        glm::vec2 Middle() const { return area.Center(); }
    };

    // Everything visible of that name, what fits best first.
    static std::vector<Place> Find(std::string_view name);
    static bool Shows(std::string_view text);
    // How far down a text's part on the screen begins and ends, from 0 to 1. Nothing while it is being
    // written.
    static std::optional<std::pair<float, float>> SeenPart(const Text& text);
    // The visible texts, line after line from the top, and what is selected.
    static std::string Describe();
    // The arrow at the lower edge of what scrolls.
    static bool LeadsOn(const SceneObject& object);
    // Visible texts that are larger than their place, break a word, or leave the sheet that they stand on;
    // and controls under something else of their panel, which takes their presses.
    static std::vector<std::string> Misfits();
    // All objects, inactive ones in brackets, with their components and texts.
    static std::string Tree();
};
