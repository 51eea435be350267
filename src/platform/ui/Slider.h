#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

class RectTransform;

// A value between two ends, set by dragging or with the arrows.
//
// A finger sets it by a tap, or by moving along it: one that moves up or down scrolls the list around it.
class Slider : public Selectable, public ClickHandler, public DragHandler, public NavigationHandler {
public:
    static void Describe(Description<Slider>& description);

    float Value() const { return value; }
    // Clamped; raises only when the value really changes.
    void SetValue(float newValue);
    void SetValueSilently(float newValue);
    float Minimum() const { return minimum; }
    void SetRange(float newMinimum, float newMaximum);

    Event<float> onValueChanged;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    bool TakesDrag(const PointerEvent& event) const override { return !event.isTouch || event.IsSideways(); }
    void OnDragBegin(const PointerEvent& event) override { FollowPointer(event); }
    void OnDrag(const PointerEvent& event) override { FollowPointer(event); }
    void OnDragEnd(const PointerEvent&) override {}
    bool OnNavigate(Direction direction) override;

protected:
    void OnCreated() override;

private:
    float Held(float wanted) const;
    void FollowPointer(const PointerEvent& event);
    void ShowValue();

    float minimum = 0.0f;
    float maximum = 1.0f;
    float value = 0.0f;
    float step = 0.0f; // of the arrows; 0: a tenth of the way, or one for whole numbers
    bool wholeNumbers = false;
    Ref<RectTransform> handle; // its anchors follow the value
    Ref<RectTransform> fill;
};
