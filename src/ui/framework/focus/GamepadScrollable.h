#pragma once

#include "platform/scene/Component.h"

class CanvasGroup;
class ScrollView;

// Lets the right stick scroll the view beside it, while its panel has the focus.
class GamepadScrollable : public Component {
public:
    static void Describe(Description<GamepadScrollable>& description);

    Ref<ScrollView> GetScrollRect() const;
    void SetIsScrollingEnabled(bool state) { isScrollingEnabled = state; }
    // The highest wins; it counts only while there is a scrollbar to see.
    int GetPriority() const;
    bool IsCandidate() const;

protected:
    void OnFrame() override;

private:
    void Scroll(ScrollView& view) const;

    float scrollSpeed = 1.0f; // of the whole way, each second
    float scrollDeadzone = 0.2f;
    int priority = 0;
    bool checkForCanvasGroup = false;
    Ref<CanvasGroup> canvasGroup;
    Ref<ScrollView> scrollRect;
    Ref<ScrollView> neighbour; // scrolls along, as the other page of a book
    bool isScrollingEnabled = false;
};
