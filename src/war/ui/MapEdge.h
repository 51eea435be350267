#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

class RectTransform;

// Marks what lies over the edges of the war map, such as a bar: pieces of the map that have to be read keep
// clear of it.
class MapEdge : public Component {
public:
    static void Describe(Description<MapEdge>& description);

    // Moves it until that part of it lies under none of them that are seen, by the shortest way.
    static void MoveClear(RectTransform& piece, const RectTransform& part);
    // One that is seen lies over this pixel of the screen.
    static bool Covers(glm::vec2 place);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;
};
