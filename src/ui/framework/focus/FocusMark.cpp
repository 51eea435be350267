#include "ui/framework/focus/FocusMark.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Mask.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Selection.h"
#include "ui/framework/panels/Visibility.h"

#include <algorithm>

static const ComponentClass<FocusMark> registration("FocusMark");

// Scrolled or folded away.
static bool IsCutOff(SceneObject& object) {
    const glm::vec2 middle = RectTransform::Of(object).WorldArea().Center();
    for (SceneObject* at = object.Parent(); at; at = at->Parent())
        if (at->Get<Mask>() && !RectTransform::Of(*at).WorldArea().Contains(middle))
            return true;
    return false;
}

void FocusMark::Describe(Description<FocusMark>& description) {
    description.Field("frame", &FocusMark::frame).Field("distance", &FocusMark::distance);
}

void FocusMark::OnCreated() {
    lowestOrder = Object().Get<Canvas>()->SortingOrder();
}

void FocusMark::OnLateFrame() {
    SceneObject* selected = Selection::IsShown() ? Selection::Current() : nullptr;
    const bool isMarked =
        selected && selected->Get<Selectable>() && IsWhollyVisible(*selected) && !IsCutOff(*selected);
    frame->Object().SetActive(isMarked);
    if (!isMarked)
        return;
    // The keyboard on the screen lies very high.
    const int orderBelow = Canvas::RootOf(*selected)->SortingOrder();
    Object().Get<Canvas>()->SetSortingOrder(std::max(lowestOrder, orderBelow + 1));
    const Rectangle area = RectTransform::Of(*selected).WorldArea();
    frame->SetAnchoredPosition(area.low - distance);
    frame->SetSizeDelta(area.high - area.low + 2.0f * distance);
}
