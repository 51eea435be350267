#include "ui/framework/panels/PanelButtons.h"

#include "core/GameManager.h"
#include "platform/input/Input.h"
#include "platform/ui/ScreenKeyboard.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"

// No sign tells what a gamepad's buttons do before it is taken up: its first press does nothing else.
bool PanelButtons::AreAsleep() {
    const bool isTakingUpGamepad =
        Input::LastUsed() == DeviceKind::Gamepad && !GameManager::IsCurrentInputGamepad();
    return isTakingUpGamepad || FadePanel::IsOverScreen();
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
