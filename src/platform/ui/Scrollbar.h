#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

class RectTransform;

// Shows which part of something long is visible, and moves it.
class Scrollbar : public Selectable, public DragHandler {
public:
    static void Describe(Description<Scrollbar>& description);

    // 0 is the bottom or left end.
    float Value() const { return value; }
    void SetValue(float newValue);
    // The visible part, from 0 to 1: how long the handle is.
    float VisiblePart() const { return visiblePart; }

    Event<float> onValueChanged;

    void OnPointerDown(const PointerEvent& event) override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;

protected:
    void OnCreated() override;

private:
    friend class ScrollView;

    void Show(float newValue, float part);
    float HandleLength() const;
    void PlaceHandle();
    float PositionOf(const PointerEvent& event) const;

    float value = 1.0f;
    float visiblePart = 1.0f;
    float grip = 0.0f; // where on the handle the drag began
    bool isHorizontal = false;
    Ref<RectTransform> handle;
};
