#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/Ease.h"
#include "platform/ui/PointerHandlers.h"

#include <vector>

class RectTransform;
class ScrollView;

// Marks a row or button that is selected or under the pointer: a mark is shown and parts of it grow. A list
// scrolls to the row that the gamepad selects.
class SelectHandler : public Component, public HoverHandler, public SelectionHandler {
public:
    static void Describe(Description<SelectHandler>& description);

    void SetSelectedImageState(bool state);

    void OnSelect() override;
    void OnDeselect() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    Event<bool> onSelectChanged;

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    // False where there is no mark: then the row doesn't show its state.
    bool Mark(bool isOn);
    void Raise();
    void Scale(const std::vector<Ref<RectTransform>>& parts, float scale) const;
    Sequence ScrollToThis();

    Ref<SceneObject> selected;
    std::vector<Ref<RectTransform>> backgrounds; // those that grow a little
    std::vector<Ref<RectTransform>> icons;       // those that grow more
    float backgroundMaxScale = 1.1f;
    float iconMaxScale = 1.2f;
    Ease easeMode = Ease::OutQuad;
    Ref<RectTransform> containerRectTransform; // comes to lie on top of its neighbours
    Ref<ScrollView> scrollRect;                // of the list that this is a row of
};
