#include "ui/framework/FocusMark.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Selection.h"
#include "ui/framework/Visibility.h"

static const ComponentClass<FocusMark> registration("FocusMark");

void FocusMark::Describe(Description<FocusMark>& description) {
    description.Field("frame", &FocusMark::frame).Field("distance", &FocusMark::distance);
}

void FocusMark::OnLateFrame() {
    SceneObject* selected = Selection::IsShown() ? Selection::Current() : nullptr;
    const bool isMarked = selected && selected->Get<Selectable>() && IsWhollyVisible(*selected);
    frame->Object().SetActive(isMarked);
    if (!isMarked)
        return;
    const Rectangle area = RectTransform::Of(*selected).WorldArea();
    frame->SetAnchoredPosition(area.low - distance);
    frame->SetSizeDelta(area.high - area.low + 2.0f * distance);
}
