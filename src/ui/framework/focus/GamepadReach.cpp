#include "ui/framework/focus/GamepadReach.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<GamepadReach> registration;

static constexpr float outOfReach = 0.5f;

void GamepadReach::Describe(Description<GamepadReach>&) {}

void GamepadReach::OnLateFrame() {
    const bool isReached = !GameManager::IsCurrentInputGamepad() || !Panels::Instance()->IsCovered(*this);
    Object().Get<CanvasGroup>()->SetOpacity(isReached ? 1.0f : outOfReach);
}
