#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/Tween.h"
#include "ui/framework/panels/Panels.h"

#include <glm/vec2.hpp>

class CanvasGroup;
class RectTransform;

// Shows and hides a panel in the middle of the screen, and moves it aside for what stands at the right.
//
// A shown panel reaches over its parent from top to bottom, a hidden one lies above it. Its file only gives a
// width; the sheet that is seen stands inside it. It moves while hidden too: a panel opens where the others
// are.
class CenterPanelAnimation : public Component {
public:
    struct CenterPanelMoveVectors {
        glm::vec2 pivot{0.0f};
        glm::vec2 anchorMin{0.0f};
        glm::vec2 anchorMax{0.0f};
        float targetPositionX = 0.0f;
    };

    static void Describe(Description<CenterPanelAnimation>& description);

    void Show();
    void Hide();
    bool IsShowing() const { return isShowing; }
    bool IsHiding() const { return !isShowing && hiding.IsRunning(); }
    float GetShowDuration() const { return showSettings.duration; }
    float GetHideDuration() const { return hideSettings.duration; }

    void AlignToCenter();
    void AlignToRightPanel();
    void AlignToNavigationPanel();
    CenterPanelMoveVectors GetCenterPanelMoveVectors(Panels::CenterPanelMode mode) const;
    // What lies left of where it will stand, beside the navigation bar.
    float GetRoomAtLeft(Panels::CenterPanelMode mode) const;

protected:
    void OnCreated() override;

private:
    void MoveTo(Panels::CenterPanelMode mode, const AnimationSettings& settings);
    float OwnWidth() const;

    AnimationSettings showSettings{0.4f};
    AnimationSettings hideSettings{0.4f, 0.0f, Ease::InQuad};
    AnimationSettings alignToCenterSettings;
    AnimationSettings alignToRightPanelSettings;
    AnimationSettings alignToNavigationPanelSettings;
    float rightPanelTargetPositionX = -696.0f;
    float navigationPanelTargetPositionX = -48.0f;
    float ownWidth = 0.0f; // that its file gives it; 0 until it has moved
    Ref<RectTransform> panelRect;
    Ref<CanvasGroup> canvasGroup;
    Tween hiding;
    bool isShowing = false;
};
