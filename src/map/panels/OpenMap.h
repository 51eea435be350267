#pragma once

#include "platform/graphics/Rectangle.h"

#include <array>

class RectTransform;

// Where on the screen places of the map can be seen and pressed: bars, notes and buttons lie over the rest.
//
// All is in the space of that rectangle, which fills the screen.
class OpenMap {
public:
    OpenMap(const RectTransform& screen, float topBarHeight);

    // Also without the portrait's plate in its lower left corner, the notes and the buttons.
    const Rectangle& BetweenBars() const { return betweenBars; }
    const Rectangle& Notes() const { return notes; }

    // Not for a place that looks out by half: its mark and its name reach that far.
    bool Shows(glm::vec2 place, float reach) const;
    // That place, or one above the button that it would touch: all of them stand low.
    glm::vec2 ClearOfButtons(glm::vec2 place, float reach) const;

private:
    Rectangle betweenBars;
    Rectangle notes;
    std::array<Rectangle, 3> buttons;
    glm::vec2 plateCorner;
};
