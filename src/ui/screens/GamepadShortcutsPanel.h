#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <glm/vec2.hpp>

#include <optional>

class CanvasGroup;
class RectTransform;

// What the gamepad's buttons do, as long as one is used: a row at the edge of the screen.
class GamepadShortcutsPanel : public Component, public IUIPanel {
public:
    static void Describe(Description<GamepadShortcutsPanel>& description);

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

    // The war has a place of its own for it.
    void SetMapAnchoredPosition();
    void SetWarAnchoredPosition();

protected:
    void OnFrame() override;

private:
    void SlideTo(float x, float opacity);
    // In the space of its parent, if it stood there.
    Rectangle AreaAt(glm::vec2 place) const;
    // With large letters it is long enough to lie under "Return to Bill".
    bool ReachesReturnButton(glm::vec2 place) const;
    // What is open in the middle is so tall that it lies over the row, or over a part of it.
    bool IsUnderSheet(glm::vec2 place) const;
    glm::vec2 UsualPlace() const;
    std::optional<glm::vec2> FindPlace() const;
    void ShowAt(glm::vec2 place);

    Ref<RectTransform> container;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> hyperlinksContainer; // while the panel in focus has links
    Ref<SceneObject> townsContainer;      // while the map has the gamepad, and work waits there
    Ref<SceneObject> placingContainer;    // while units are put on the map: no button leads to the next tile
    AnimationSettings animationSettings;
    glm::vec2 mapShortcutPanelPosition{0.0f};
    glm::vec2 warShortcutPanelPosition{0.0f};
    glm::vec2 cornerShortcutPanelPosition{0.0f}; // while no "End Turn" is there
    glm::vec2 besideShortcutPanelPosition{0.0f}; // at the right of a tall page, above "End Turn"
    glm::vec2 shownPlace{0.0f};
    bool isShowing = false;
};
