#pragma once

class RectTransform;
class ScrollView;

// Scrolls a list to one of its rows.
class ScrollRectElementSnapHelper {
public:
    // To the middle of the view, as far as the list reaches.
    static void SnapToSelectedElementCentered(ScrollView& scrollView, const RectTransform& target);
};
