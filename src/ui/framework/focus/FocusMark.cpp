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

static const ComponentClass<FocusMark> registration;

// What isn't scrolled away: a frame around the rest would lie over what stands beside the list. None of what
// is hardly seen, or folded away.
static Rectangle SeenPart(SceneObject& object) {
    const Rectangle whole = RectTransform::Of(object).WorldArea();
    Rectangle seen = whole;
    for (SceneObject* at = object.Parent(); at; at = at->Parent())
        if (at->Get<Mask>())
            seen = seen.Common(RectTransform::Of(*at).WorldArea());
    return seen.Contains(whole.Center()) ? seen : Rectangle();
}

void FocusMark::Describe(Description<FocusMark>& description) {
    description.Fields<&FocusMark::frame, &FocusMark::distance>();
}

void FocusMark::OnCreated() {
    lowestOrder = Object().Get<Canvas>()->SortingOrder();
}

void FocusMark::OnLateFrame() {
    SceneObject* selected = Selection::IsShown() ? Selection::Current() : nullptr;
    const bool isControl = selected && selected->Get<Selectable>() && IsWhollyVisible(*selected);
    const Rectangle area = isControl ? SeenPart(*selected) : Rectangle();
    frame->Object().SetActive(!area.IsEmpty());
    if (area.IsEmpty())
        return;
    // The keyboard on the screen lies very high.
    const Canvas& canvas = *Canvas::RootOf(*selected);
    Object().Get<Canvas>()->SetSortingOrder(std::max(lowestOrder, canvas.SortingOrder() + 1));
    const float away = distance * std::min(canvas.Scale(), 1.0f); // letters stand nearer on a small screen
    frame->SetAnchoredPosition(area.low - away);
    frame->SetSizeDelta(area.high - area.low + 2.0f * away);
}
