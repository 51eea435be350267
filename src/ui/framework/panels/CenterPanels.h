#pragma once

#include "core/GameManager.h"
#include "platform/scene/Event.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <vector>

// The panels in the middle of the screen: which of them shows, who makes way for whom, and where they stand.
//
// They are always asked and moved together, also the hidden ones: a panel opens where the others are. How one
// of them slides there is its CenterPanelAnimation's work. This is a part of Panels, and called there:
//   Panels::Instance()->AlignAllCenterPanelsToCenter();
class CenterPanels {
public:
    enum class CenterPanelMode { Centered, RightPanelOn, TokenLookAt };

    Ref<IUIPanel> GetShowingCenterPanel() const;
    bool IsAnyCenterPanelShowing() const { return static_cast<bool>(GetShowingCenterPanel()); }
    bool IsAnyCenterPanelOtherThanConversationPanelShowing() const;
    bool IsAnyNonOverlappablePanelShowing(const IUIPanel* except) const;

    void HideAllCenterPanels();
    void HideOrMinimizeCenteredPanels();
    void CheckAndHideNonOverlappablePanels(const IUIPanel* opening);
    // The portraits of the conversation.
    void ToggleConversantPanel(bool state);

    void AlignAllCenterPanelsToCenter() { EnterMode(CenterPanelMode::Centered); }
    void AlignAllCenterPanelsToRightPanel() { EnterMode(CenterPanelMode::RightPanelOn); }
    void AlignAllCenterPanelsToNavigationPanel() { EnterMode(CenterPanelMode::TokenLookAt); }
    CenterPanelMode GetCenterPanelMode() const { return centerPanelMode; }
    // The map's camera follows: it has the rest of the screen.
    static Event<bool>& OnCenterPanelsAside();

    // One slides away, and the map's camera waits for it.
    bool IsCenterPanelHideAnimationPlaying() const {
        return isCenterPanelAnimationPlaying && !GameManager::IsCurrentInputGamepad();
    }
    void SetIsCenterPanelHideAnimationPlaying(bool state) { isCenterPanelAnimationPlaying = state; }

protected:
    void AlignCenterPanels();

    // Set anew for each scene.
    std::vector<Ref<IUIPanel>> centeredUIPanels;
    CenterPanelMode centerPanelMode = CenterPanelMode::Centered;
    bool isCenterPanelAnimationPlaying = false;

private:
    void EnterMode(CenterPanelMode mode);
};
