#include "ui/framework/PanelButtons.h"

#include "ui/framework/Panels.h"

bool PanelButtons::IsCovered(const Component& part) {
    const Ref<Panels> panels = Panels::Instance();
    return panels && panels->WasCovered(part);
}

void PanelButtons::Enable() {
    controls.UI().Enable();
    controls.Map().Enable();
}
