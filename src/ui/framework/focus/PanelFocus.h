#pragma once

#include "core/GameManager.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <memory>
#include <vector>

class VelmarchControls;

// Which panel has the gamepad's focus, and the buttons that go by it: Cancel closes that panel, the shoulder
// buttons go to the one beside it, a press of the stick lists its links.
//
// What is selected and scrolls inside a panel is its FocusablePanelComponent's matter. This is a part of
// Panels, and called there:
//   Panels::Instance()->FocusTopShowingPanel();
class PanelFocus : public Component {
public:
    PanelFocus();
    ~PanelFocus() override;

    void FocusTopShowingPanel();
    // After a panel has closed: what stands there then may only be there in a frame.
    Sequence FocusNextFrame();
    Ref<IFocusablePanel> FindFocusedPanel() const;

protected:
    void HearButtons();
    // After every scene load.
    void FollowFocus();
    // Only the panel in focus is open to the gamepad.
    void SetNavigationModes();

    std::vector<Ref<IFocusablePanel>> focusablePanels; // of the scene

private:
    void OnPanelFocused(Ref<IUIPanel> panel);
    void OnInputTypeChanged(GameManager::InputType type);
    void OnCancel();
    void OnOpenHyperlinks();
    void OnPanelFocusCycleForward() { CycleFocus(1); }
    void OnPanelFocusCycleBackward() { CycleFocus(-1); }
    void CycleFocus(int by);
    void ClearFocus();

    int currentPanelFocusGroupTypeIndex = 0;
    Ref<IUIPanel> focusedUnderPopups; // gets the focus back once they have gone
    std::unique_ptr<VelmarchControls> controls;
};
