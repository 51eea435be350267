#pragma once

#include "platform/graphics/Rectangle.h"

#include <array>

class RectTransform;

// Where on the screen places of the map can be seen and pressed: bars, notes and buttons lie over the rest.
//
// All is in the coordinates of the rectangle that it is made of, which fills the screen.
class OpenMap {
public:
    OpenMap(const RectTransform& screen, float topBarHeight);

    // Only the bars are taken off: the portrait's plate, notes and buttons still lie in it.
    const Rectangle& BetweenBars() const { return betweenBars; }
    const Rectangle& Notes() const { return notes; }

    // Whether the place can be seen, and no button is nearer than its mark and name reach.
    bool Shows(glm::vec2 place, float reach) const;
    // That place, or one above the button that it would touch: all of them stand low.
    glm::vec2 ClearOfButtons(glm::vec2 place, float reach) const;

private:
    Rectangle betweenBars;
    Rectangle notes;
    std::array<Rectangle, 3> buttons;
    glm::vec2 plateCorner;
};
