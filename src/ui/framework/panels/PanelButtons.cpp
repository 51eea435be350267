#include "ui/framework/panels/PanelButtons.h"

#include "core/GameManager.h"
#include "platform/ui/ScreenKeyboard.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"

bool PanelButtons::AreAsleep() {
    return GameManager::IsChangingScene() || FadePanel::IsOverScreen();
}

bool PanelButtons::IsCovered(const Component& part) {
    if (AreAsleep() || ScreenKeyboard::IsOpen()) // what is being written isn't lost by one press
        return true;
    const Ref<Panels> panels = Panels::Instance();
    return panels && panels->WasCovered(part);
}

void PanelButtons::Enable() {
    controls.UI().Enable();
    controls.Map().Enable();
}
