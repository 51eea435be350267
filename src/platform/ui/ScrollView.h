#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/ui/LayoutWatch.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/RectTransform.h"

class Scrollbar;

// Shows a part of something larger, moved by dragging, the wheel, scrollbars and the right stick.
class ScrollView : public Component, public DragHandler, public ScrollHandler {
public:
    enum class Movement {
        Unrestricted,
        Elastic, // gives way beyond the ends and comes back
        Clamped
    };

    static void Describe(Description<ScrollView>& description);

    // Above and below words there is as much room: what hides no more than that hides none of them.
    static constexpr float edgeOfWords = 20.0f;

    // 0 is the left or bottom end, 1 the right or top one.
    glm::vec2 NormalizedPosition() const;
    void SetNormalizedPosition(glm::vec2 position);
    float VerticalPosition() const { return NormalizedPosition().y; }
    void SetVerticalPosition(float position);
    float HorizontalPosition() const { return NormalizedPosition().x; }
    void SetHorizontalPosition(float position);

    RectTransform& Rect() const;
    RectTransform* Content() const { return content.Get(); }
    // The object's own rectangle when none is named.
    RectTransform& Viewport() const;
    Scrollbar* VerticalScrollbar() const { return verticalScrollbar.Get(); }

    // Moves just as far as is needed to see all of it.
    void ShowChild(const RectTransform& child) { ShowArea(child, child.Area()); }
    // A part of a child, in the child's own space.
    void ShowArea(const RectTransform& child, const Rectangle& area);
    // What was selected for the player, when a page opens, leaves it where reading begins.
    void StayFor(const SceneObject& selected) { lastSelected = &selected; }
    // At least its middle.
    bool Shows(SceneObject& object) const;
    bool ShowsWhole(SceneObject& object) const;
    // False if it had nowhere to go, as what is to be seen already.
    bool BringIntoView(SceneObject& selected);
    // Down by what can be read at once. False at the end.
    bool ReadOn();
    void StopMovement() { velocity = {0.0f, 0.0f}; }
    // A finger came down on it. True if that only stopped what was still running along, and presses nothing.
    bool StopUnderFinger();

    Event<glm::vec2> onValueChanged;

    bool TakesDrag(const PointerEvent& event) const override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    bool TakesScroll() const override;
    void OnScroll(const PointerEvent& event) override;

protected:
    void OnCreated() override;
    void OnSwitchedOff() override;
    void OnLateFrame() override;

private:
    void FillView();
    Rectangle ContentArea() const; // both in the viewport's space
    Rectangle ViewArea() const;
    glm::vec2 WayBack() const;
    void MoveContent(glm::vec2 by);
    void ReturnToEnd(float seconds);
    void FollowSelection();
    void ShowSelected(SceneObject& selected);
    // Tells scrollbars and listeners what has changed.
    void Follow();
    static void ShowOn(Scrollbar* bar, float position, float part);

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    Ref<Scrollbar> verticalScrollbar;
    Ref<Scrollbar> horizontalScrollbar;
    Movement movement = Movement::Elastic;
    bool isVertical = true;
    bool isHorizontal = false;
    bool fillsView = false; // the content is at least as high as the view, as a sheet of paper
    float wheelStep = 80.0f;
    LayoutWatch layout;
    const void* lastSelected = nullptr;
    bool isDragging = false;
    glm::vec2 dragFrom{0.0f};
    glm::vec2 contentFrom{0.0f};
    glm::vec2 lastPlace{0.0f}; // of the content, a frame ago
    glm::vec2 velocity{0.0f};
    glm::vec2 shownPosition{-1.0f};
    glm::vec2 shownSize{-1.0f};
    glm::vec2 shownViewSize{-1.0f};
};
