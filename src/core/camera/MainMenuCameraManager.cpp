#include "core/camera/MainMenuCameraManager.h"

#include "core/startup/Managers.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"

#include <glm/common.hpp>

#include <algorithm>

static const ComponentClass<MainMenuCameraManager> registration("MainMenuCameraManager");
static const ManagerClass<MainMenuCameraManager> slot;

void MainMenuCameraManager::View::Describe(Description<View>& description) {
    description.Field("place", &View::place).Field("zoom", &View::zoom);
}

void MainMenuCameraManager::Describe(Description<MainMenuCameraManager>& description) {
    description.Field("drawing", &MainMenuCameraManager::drawing)
        .Field("proportion", &MainMenuCameraManager::proportion)
        .Field("views", &MainMenuCameraManager::views)
        .Field("animationSettings", &MainMenuCameraManager::animationSettings);
}

void MainMenuCameraManager::ChangeMainMenuCamera(MainMenuCameraType type) {
    const View from = current;
    const View to = views.at(static_cast<std::size_t>(type));
    Tween::Value(this, "view", 0.0f, 1.0f, animationSettings, [this, from, to](float part) {
        current = {glm::mix(from.place, to.place, part), glm::mix(from.zoom, to.zoom, part)};
    });
}

void MainMenuCameraManager::OnLateFrame() {
    const glm::vec2 screen = drawing->ParentRect()->Size();
    const float height = std::max(screen.y, screen.x / proportion) * current.zoom;
    const glm::vec2 size{height * proportion, height};
    drawing->SetSize(size);
    drawing->SetAnchoredPosition((0.5f - current.place) * (size - screen));
}
