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
    static float MinimumHeight(const RectTransform& rect, float width);
    static float HeightFor(const RectTransform& rect, float width);
    // Called by a layout group for each of its children: the upper left corner, counted down from the
    // group's.
    static void Place(RectTransform& child, glm::vec2 corner, glm::vec2 size);

    // The whole screen has changed its size or scale.
    static void ScreenChanged();
    // Another number after each such change.
    static long long LastScreenChange();
    // How often a rectangle was given something to follow, since the start.
    static long long ChangeCount();
    // How many rectangles had their children placed since the start: it stands still while nothing changes.
    static long long ArrangementCount();

private:
    friend class RectTransform;

    // The children of this one must be placed again.
    static void MarkArrangement(RectTransform& rect);
    // This one asks for another size, which those above may have to follow.
    static void MarkContent(RectTransform& rect);
    static void BringUpToDate(const RectTransform& rect);
    static void PlaceRoot(RectTransform& root);
    static void PlaceByAnchors(RectTransform& rect, glm::vec2 parentSize, glm::vec2 parentPivot);
    static void Resize(RectTransform& rect, glm::vec2 size);
    static void Visit(RectTransform& rect);
};
