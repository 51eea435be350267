#pragma once

#include <glm/vec2.hpp>

class Canvas;
class RectTransform;

// Gives every interface rectangle its size and place: once a frame, and only for what has changed.
//
// Reading a size between two frames brings it up to date at once.
class Layout {
public:
    static void Update();

    // What a layout group may give this object.
    static float MinimumWidth(const RectTransform& rect);
    static float PreferredWidth(const RectTransform& rect);
    static float MinimumHeight(const RectTransform& rect);
    static float HeightFor(const RectTransform& rect, float width);
    // Called by a layout group for each of its children: the upper left corner, from that of the group.
    static void Place(RectTransform& child, glm::vec2 corner, glm::vec2 size);

    // How many rectangles were arranged since the start: it stands still while nothing changes.
    static long long ArrangementCount();

private:
    friend class RectTransform;

    static void MarkContent(RectTransform& rect);
    static void MarkArrangement(RectTransform& rect);
    static void BringUpToDate(const RectTransform& rect);
    static void Arrange(RectTransform& rect);
    static void ArrangeBelow(RectTransform& rect);
    static void PlaceByAnchors(RectTransform& rect, const RectTransform* parent);
};
