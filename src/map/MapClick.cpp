#include "map/MapClick.h"

#include "core/GameManager.h"
#include "map/camera/CameraManager.h"
#include "platform/input/Input.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

static bool IsTouchThatDragged() {
    return GameManager::IsCurrentInputTouch() && Managers::Instance()->CameraManager()->IsMapScrollerMoving();
}

static bool IsRightClick() {
    return GameManager::IsCurrentInputMouseKeyboard() && Input::WasReleased(Control::MouseRight);
}

bool MapClick::IsMeantFor(const Component& part) {
    return !Panels::Instance()->IsCovered(part) && !IsTouchThatDragged() && !IsRightClick();
}
