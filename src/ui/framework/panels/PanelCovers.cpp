#include "ui/framework/panels/PanelCovers.h"

#include "core/GameManager.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "ui/framework/panels/Panels.h"

#include <algorithm>
#include <limits>

namespace {

std::vector<Ref<Component>> Showing(const std::vector<Ref<IUIPanel>>& panels) {
    std::vector<Ref<Component>> showing;
    for (const Ref<IUIPanel>& panel : panels)
        if (panel && panel->IsShowing())
            showing.push_back(RefCast<Component>(panel));
    return showing;
}

// Of the layer that an object is drawn with. The world lies below all of them.
int OrderOf(const SceneObject& object) {
    const Canvas* canvas = object.GetInParents<Canvas>();
    return canvas ? canvas->SortingOrder() : std::numeric_limits<int>::min();
}

// From the root down.
std::vector<const SceneObject*> PathTo(const SceneObject& object) {
    std::vector<const SceneObject*> path;
    for (const SceneObject* at = &object; at; at = at->Parent())
        path.push_back(at);
    std::reverse(path.begin(), path.end());
    return path;
}

bool ComesLater(const SceneObject& one, const SceneObject& other) {
    const auto path = PathTo(one);
    const auto otherPath = PathTo(other);
    const auto [mine, its] = std::mismatch(path.begin(), path.end(), otherPath.begin(), otherPath.end());
    if (mine == path.end() || its == otherPath.end())
        return mine != path.end(); // what is below another is drawn after it
    const std::vector<SceneObject*> siblings =
        (*mine)->Parent() ? (*mine)->Parent()->Children() : Scenes::Roots();
    return std::find(siblings.begin(), siblings.end(), *mine) >
           std::find(siblings.begin(), siblings.end(), *its);
}

bool IsDrawnOver(const SceneObject& one, const SceneObject& other) {
    const int order = OrderOf(one), otherOrder = OrderOf(other);
    return order != otherOrder ? order > otherOrder : ComesLater(one, other);
}

bool IsAnyOver(const std::vector<Ref<Component>>& panels, const SceneObject& object) {
    return std::any_of(panels.begin(), panels.end(), [&object](const Ref<Component>& panel) {
        return panel && !object.IsBelow(panel->Object()) && IsDrawnOver(panel->Object(), object);
    });
}

template <typename Kind>
bool BelongsTo(const Component& part) {
    for (const SceneObject* at = &part.Object(); at; at = at->Parent())
        for (const Component* component : at->Components())
            if (dynamic_cast<const Kind*>(component))
                return true;
    return false;
}

} // namespace

PanelCovers::PanelCovers(const std::vector<Ref<IUIPanel>>& popups,
                         const std::vector<Ref<IUIPanel>>& centerPanels,
                         const std::vector<Ref<IUIPanel>>& rightPanels)
    : popups(Showing(popups)),
      centerPanels(Showing(centerPanels)),
      isGamepadTaken(GameManager::IsCurrentInputGamepad() &&
                     (!this->centerPanels.empty() || !Showing(rightPanels).empty() ||
                      Panels::Instance()->IsShowing<TokenInteractionPanel>())) {}

bool PanelCovers::Cover(const Component& part) const {
    const bool isOnMap = BelongsTo<ICountryMapPart>(part);
    if ((isOnMap && GameManager::IsInWarOperation()) || IsAnyOver(popups, part.Object()))
        return true;
    if (isGamepadTaken && BelongsTo<ITurnPart>(part))
        return true;
    return (isOnMap || BelongsTo<ICenteredUIPanel>(part)) && IsAnyOver(centerPanels, part.Object());
}
