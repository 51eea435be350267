#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>

enum class PointerButton { Left, Right, Middle };
enum class Direction { Left, Up, Right, Down };

// What the pointer does, in pixels of the screen.
struct PointerEvent {
    glm::vec2 position{0.0f};
    glm::vec2 pressPosition{0.0f};
    glm::vec2 movement{0.0f}; // since the last event; none where something came under a resting pointer
    glm::vec2 scroll{0.0f};   // notches of the wheel, up is positive
    PointerButton button = PointerButton::Left;
    bool isTouch = false;

    // Farther than a hand trembles.
    bool HasMoved() const { return position != pressPosition; }
    bool IsSideways() const {
        const glm::vec2 way = glm::abs(position - pressPosition);
        return way.x >= way.y;
    }
};

// What components derive from to hear of the pointer and the selection. An event goes to every component of
// the nearest object that has such a handler, on interface objects and on objects of the world that rays hit.

// Enter and exit also reach all objects above.
class HoverHandler {
public:
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    // One with no use for a click there leaves it to the next above it that has.
    virtual bool TakesClick(glm::vec2 /*place*/) const { return true; }
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

// The release comes to where the press was.
class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};

// A press that becomes a drag is no click.
class DragHandler {
public:
    virtual ~DragHandler() = default;
    // One that can't move this way leaves the drag to the next above it that can.
    virtual bool TakesDrag(const PointerEvent& /*event*/) const { return true; }
    virtual void OnDragBegin(const PointerEvent& event) = 0;
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent& event) = 0;
};

class ScrollHandler {
public:
    virtual ~ScrollHandler() = default;
    // One that shows all it has leaves the wheel to the next above it.
    virtual bool TakesScroll() const { return true; }
    virtual void OnScroll(const PointerEvent& event) = 0;
};

class SelectionHandler {
public:
    virtual ~SelectionHandler() = default;
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};

class SubmitHandler {
public:
    virtual ~SubmitHandler() = default;
    virtual void OnSubmit() = 0;
};

// Answers whether the direction was used, so that the selection stays.
class NavigationHandler {
public:
    virtual ~NavigationHandler() = default;
    virtual bool OnNavigate(Direction direction) = 0;
};
