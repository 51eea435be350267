#include "map/GamepadCursor.h"

#include "core/GameManager.h"
#include "map/camera/CameraManager.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/ui/Dispatch.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Selection.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<GamepadCursor> registration;

void GamepadCursor::Describe(Description<GamepadCursor>& description) {
    description.Fields<&GamepadCursor::picture>();
}

bool GamepadCursor::IsVisible() {
    if (!GameManager::IsCurrentInputGamepad() || GameManager::Instance()->IsInMainMenu())
        return false;
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    return !(camera && camera->IsBlockedByUi()) && !Panels::Instance()->IsShowing<TokenInteractionPanel>();
}

void GamepadCursor::OnFrame() {
    if (GameManager::IsPaused())
        return;
    picture->SetActive(IsVisible());
    Hover();
}

// Unless the gamepad speaks to a control: a menu may lie over the cursor. The cursor moves when the map does.
void GamepadCursor::Hover() {
    const bool hovers = IsVisible() && !Selection::Current();
    const glm::vec2 middle = Screen::Size() / 2;
    const Camera* camera = Camera::Main();
    const glm::vec3 before = std::exchange(placeOnMap, camera ? camera->ToWorld(middle) : glm::vec3(0.0f));
    SceneObject* found = hovers ? Pointer::InterfaceAt(middle) : nullptr;
    if (hovered.Get() == found)
        return;
    PointerEvent event{.position = middle};
    if (camera && placeOnMap != before)
        event.movement = middle - glm::vec2(camera->ToScreen(before));
    for (SceneObject* object = hovered.Get(); object; object = object->Parent())
        Dispatch<HoverHandler>(object, [&](HoverHandler& handler) { handler.OnPointerExit(event); });
    hovered = found;
    for (SceneObject* object = found; object; object = object->Parent())
        Dispatch<HoverHandler>(object, [&](HoverHandler& handler) { handler.OnPointerEnter(event); });
}
