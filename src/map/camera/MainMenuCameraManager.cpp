#include "map/camera/MainMenuCameraManager.h"

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "util/Managers.h"

#include <glm/common.hpp>

#include <algorithm>

static const ComponentClass<MainMenuCameraManager> registration;
static const ManagerClass<MainMenuCameraManager> slot;

void MainMenuCameraManager::View::Describe(Description<View>& description) {
    description.Fields<&View::place, &View::zoom>();
}

void MainMenuCameraManager::Describe(Description<MainMenuCameraManager>& description) {
    using Self = MainMenuCameraManager;
    description.Fields<&Self::drawing, &Self::proportion, &Self::views, &Self::animationSettings>();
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
    const glm::vec2 whole = SizeToCover(screen);
    const glm::vec2 size = whole * current.zoom;
    // At the left is paper for the menu's words: where the screen is narrower, the right side is cut off.
    const glm::vec2 room(size.x - whole.x, size.y - screen.y);
    drawing->SetSize(size);
    drawing->SetAnchoredPosition((size - screen) * 0.5f - current.place * room);
    const Ref<Texture>& picture = drawing->Object().Get<Image>()->Picture();
    if (picture && picture->SetDrawnSize(SizeToCover(Screen::Size()) * current.zoom))
        Renderer::Current().Prepare(*picture);
}

glm::vec2 MainMenuCameraManager::SizeToCover(glm::vec2 area) const {
    const float height = std::max(area.y, area.x / proportion);
    return {height * proportion, height};
}
