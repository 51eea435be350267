#pragma once

#include "core/GameManager.h"
#include "saves/WarKinds.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"
#include "war/WarActionPanelValues.h"
#include "war/ui/WarEdgePanel.h"

#include <vector>

class Toggle;
class WarPlayerActionButton;
class WarToken;
class WarTokenManager;

// The bar of what the player can call in: air strikes, air support, paratroopers, marines, reinforcements.
//
// Which of them is armed stands in WarTokenManager. A press on a toggle sets it there; the setters here only
// let the toggles follow. With a gamepad the shoulder buttons move along the bar.
class WarPlayerActionsPanel : public WarEdgePanel, public ITurnPart {
public:
    using WarActionPanelValues = ::WarActionPanelValues;

    static void Describe(Description<WarPlayerActionsPanel>& description);

    void Setup(const WarActionPanelValues& values);
    static bool CanFortify(const WarToken& unit);
    // For the selected unit, or none.
    void SetFortifyButtonInteractable(const Ref<WarToken>& token);
    void SetBombToggleState(bool isOn);
    void SetAirSupportToggleState(bool isOn);
    void SetParatrooperToggleState(bool isOn);
    void SetNavalInvasionToggleState(bool isOn);
    void SetUnitStatsToggleState(bool isOn);

    // Script functions.
    void EnableWarActionsPanel() { SetUsable(true); }
    void DisableWarActionsPanel() { SetUsable(false); }

    // Wired to the buttons and toggles.
    void OnFortifyButtonClick();
    void OnReinforcementButtonClick();
    void OnBombToggleValueChanged(bool isOn);
    void OnAirSupportToggleValueChanged(bool isOn);
    void OnParatrooperToggleValueChanged(bool isOn);
    void OnNavalInvasionToggleValueChanged(bool isOn);
    void OnUnitStatsToggleValueChanged(bool isOn);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void SetUsable(bool isEnabled);
    void Arm(const Ref<WarPlayerActionButton>& button, void (WarTokenManager::*toggleMode)(bool),
             TileActionType order, bool isOn);
    void Follow(const Ref<WarPlayerActionButton>& button, bool isOn);

    // --- gamepad
    bool CanUseGamepad() const;
    void OnWarAction();
    void OnCycleBackwards() { Cycle(-1); }
    void OnCycleForwards() { Cycle(1); }
    void Cycle(int by);
    void OnInputTypeChanged(GameManager::InputType inputType);
    void ShowHighlight();

    Ref<CanvasGroup> panelCanvasGroup; // of the whole bar, for scripts
    Ref<WarPlayerActionButton> fortifyButton;
    Ref<WarPlayerActionButton> airSupportButton;
    Ref<WarPlayerActionButton> bombButton;
    Ref<WarPlayerActionButton> paratrooperButton;
    Ref<WarPlayerActionButton> navalInvasionButton;
    Ref<Toggle> unitStatsToggle;                   // only for fingers: others point at a unit
    std::vector<Ref<WarPlayerActionButton>> slots; // in the gamepad's order

    int selectedGamepadButtonIndex = 0;
    bool isArming = false;
    PanelButtons buttons;
};
