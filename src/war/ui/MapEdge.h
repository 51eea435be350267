#pragma once

#include "platform/scene/Component.h"

class RectTransform;

// Marks what lies over the edges of the war map, such as a bar: pieces of the map that have to be read keep
// clear of it.
class MapEdge : public Component {
public:
    static void Describe(Description<MapEdge>& description);

    // Moves it out from under all of them that are seen, by the shortest way.
    static void MoveClear(RectTransform& piece);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;
};
