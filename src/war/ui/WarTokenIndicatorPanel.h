#pragma once

#include "platform/tween/AnimationSettings.h"
#include "war/ui/MapPiece.h"

#include <glm/vec2.hpp>

class CanvasGroup;
class RectTransform;
class WarToken;

// The ring around the selected unit. It grows with the unit when the player comes closer.
class WarTokenIndicatorPanel : public MapPiece {
public:
    static void Describe(Description<WarTokenIndicatorPanel>& description);

    void Setup(const Ref<WarToken>& unit);
    void Show();
    void Hide();
    std::optional<glm::vec3> PlaceOnMap() const override;

protected:
    void OnLateFrame() override;

private:
    Ref<RectTransform> panelRect;
    Ref<CanvasGroup> canvasGroup;
    glm::vec2 offset{0.0f}; // from the unit's place to the middle of its medallion, in world units
    float diameter = 0.02f; // of the ring
    AnimationSettings animationSettings;

    Ref<WarToken> currentWarToken;
};
