#include "map/MapClick.h"

#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/Panels.h"

bool MapClick::IsMeantFor(const Component& part, const PointerEvent& event) {
    const bool isDrag = event.isTouch && event.HasMoved();
    return !Panels::Instance()->IsCovered(part) && !isDrag && event.button == PointerButton::Left;
}
