#include "war/ui/WarPlayerActionsPanel.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HoverNote.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/ui/WarHUDPanel.h"
#include "war/ui/WarPlayerActionButton.h"
#include "war/ui/WarTokenUnitStatsPanel.h"
#include "war/ui/WarTurnPanel.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarPlayerActionsPanel> registration;
static const PanelClass<WarPlayerActionsPanel> slot;

void WarPlayerActionsPanel::Describe(Description<WarPlayerActionsPanel>& description) {
    using Self = WarPlayerActionsPanel;
    description.Inherits<WarEdgePanel>()
        .Fields<&Self::panelCanvasGroup, &Self::fortifyButton, &Self::airSupportButton, &Self::bombButton,
                &Self::paratrooperButton, &Self::navalInvasionButton, &Self::unitStatsToggle, &Self::slots>()
        .Operations<&Self::OnFortifyButtonClick, &Self::OnReinforcementButtonClick,
                    &Self::OnBombToggleValueChanged, &Self::OnAirSupportToggleValueChanged,
                    &Self::OnParatrooperToggleValueChanged, &Self::OnNavalInvasionToggleValueChanged,
                    &Self::OnUnitStatsToggleValueChanged>();
}

void WarPlayerActionsPanel::OnCreated() {
    WarEdgePanel::OnCreated();
    FunctionRegistry::Register(this, "EnableWarActionsPanel", &WarPlayerActionsPanel::EnableWarActionsPanel);
    FunctionRegistry::Register(this, "DisableWarActionsPanel",
                               &WarPlayerActionsPanel::DisableWarActionsPanel);
    buttons.Hear(buttons.UI().WarAction(), this, &WarPlayerActionsPanel::OnWarAction);
    buttons.Hear(buttons.UI().PanelFocusCycleBackward(), this, &WarPlayerActionsPanel::OnCycleBackwards);
    buttons.Hear(buttons.UI().PanelFocusCycleForward(), this, &WarPlayerActionsPanel::OnCycleForwards);
}

void WarPlayerActionsPanel::OnFirstFrame() {
    const Ref<GameManager> game = GameManager::Instance();
    game->RegisterToOnInputTypeChanged(this, &WarPlayerActionsPanel::OnInputTypeChanged);
    OnInputTypeChanged(GameManager::GetCurrentInputType());
}

// --- what it shows

void WarPlayerActionsPanel::Setup(const WarActionPanelValues& values) {
    const WarConfiguration& rules = *WarConfiguration::Instance();
    bombButton->Explain({War().GetAirStrikeDamage()});
    bombButton->SetCooldown(values.airStrikeCooldown, War().AirStrikeCooldown());
    bombButton->SetInteractable(values.airStrikeCooldown == 0 && War().CanPlayerAirStrike());
    airSupportButton->Explain({War().GetPlayerAirSupportValue()});
    airSupportButton->SetCooldown(values.airSupportCooldown, War().AirSupportCooldown());
    airSupportButton->SetInteractable(values.airSupportCooldown == 0 && War().CanPlayerAirSupport());
    fortifyButton->Explain({rules.fortifyHealAmount, rules.fortifyDefenceModifier});
    paratrooperButton->SetCount(values.paratrooperCount);
    paratrooperButton->SetInteractable(values.paratrooperCount > 0);
    navalInvasionButton->SetCount(values.marineCount);
    navalInvasionButton->SetInteractable(values.marineCount > 0);
}

bool WarPlayerActionsPanel::CanFortify(const WarToken& unit) {
    return unit.GetAvailableActionToTile(*unit.GetCurrentWarTile()).actionType == TokenActionType::Fortify;
}

void WarPlayerActionsPanel::SetFortifyButtonInteractable(const Ref<WarToken>& token) {
    fortifyButton->SetInteractable(token && CanFortify(*token));
}

void WarPlayerActionsPanel::SetUsable(bool isEnabled) {
    PanelMotion::SetVisible(panelCanvasGroup, isEnabled);
}

// --- orders that take effect at once

void WarPlayerActionsPanel::OnFortifyButtonClick() {
    const Ref<WarToken> unit = Units().GetSelectedWarToken();
    if (!unit || !CanFortify(*unit))
        return;
    unit->GetCurrentWarTile()->OnTileCommitAction();
    WarScreen::DropSelection();
}

void WarPlayerActionsPanel::OnReinforcementButtonClick() {
    const Ref<Panels> panels = Panels::Instance();
    Units().DeselectAllTokens();
    Units().EndAllModes();
    WarScreen::DropSelection();
    SetUnitStatsToggleState(false);
    HoverNote::HideShown(); // a finger's would come back with the commands
    War().SetWarState(WarFlowManager::WarState::Reinforcement);
    panels->WarDeploymentPanel()->Setup();
    panels->WarTurnPanel()->Setup("Reinforcements", War().GetCurrentWarTurn());
    panels->WarHUDPanel()->Setup(WarHUDPanel::WarHUDButtonState::ReinforcementDeploy);
}

// --- orders that wait for a tile

// The toggles are a group: while one goes on another goes off, and both tell the war. What the war answers
// in between is half the truth.
void WarPlayerActionsPanel::Arm(const Ref<WarPlayerActionButton>& button,
                                void (WarTokenManager::*toggleMode)(bool), TileActionType order, bool isOn) {
    const bool wasArming = std::exchange(isArming, true);
    (Units().*toggleMode)(isOn);
    isArming = wasArming;
    Managers::Instance()->WarTileRaycaster()->ResetTouchSelection();
    const auto isTarget = [order](const Ref<WarTile>& tile) { return tile->GetTileActionType() == order; };
    button->SetHasTarget(!isOn || std::ranges::any_of(Map().GetEnabledTiles(), isTarget));
}

void WarPlayerActionsPanel::Follow(const Ref<WarPlayerActionButton>& button, bool isOn) {
    if (!isArming)
        button->Object().Get<Toggle>()->SetValue(isOn);
}

void WarPlayerActionsPanel::OnBombToggleValueChanged(bool isOn) {
    Arm(bombButton, &WarTokenManager::ToggleBombingMode, TileActionType::Bomb, isOn);
}
void WarPlayerActionsPanel::OnAirSupportToggleValueChanged(bool isOn) {
    Arm(airSupportButton, &WarTokenManager::ToggleAirSupportMode, TileActionType::AirSupport, isOn);
}
void WarPlayerActionsPanel::OnParatrooperToggleValueChanged(bool isOn) {
    Arm(paratrooperButton, &WarTokenManager::ToggleParatrooperMode, TileActionType::DeployParatrooper, isOn);
}
void WarPlayerActionsPanel::OnNavalInvasionToggleValueChanged(bool isOn) {
    Arm(navalInvasionButton, &WarTokenManager::ToggleNavalInvasionMode, TileActionType::DeployMarine, isOn);
}

void WarPlayerActionsPanel::SetBombToggleState(bool isOn) {
    Follow(bombButton, isOn);
}
void WarPlayerActionsPanel::SetAirSupportToggleState(bool isOn) {
    Follow(airSupportButton, isOn);
}
void WarPlayerActionsPanel::SetParatrooperToggleState(bool isOn) {
    Follow(paratrooperButton, isOn);
}
void WarPlayerActionsPanel::SetNavalInvasionToggleState(bool isOn) {
    Follow(navalInvasionButton, isOn);
}

void WarPlayerActionsPanel::SetUnitStatsToggleState(bool isOn) {
    unitStatsToggle->SetValue(isOn);
}

void WarPlayerActionsPanel::OnUnitStatsToggleValueChanged(bool isOn) {
    if (const Ref<WarTokenUnitStatsPanel> plates = Panels::Instance()->WarTokenUnitStatsPanel())
        plates->ToggleShowStats(isOn);
}

// --- gamepad

bool WarPlayerActionsPanel::CanUseGamepad() const {
    return IsShowing() && panelCanvasGroup->IsInteractable();
}

void WarPlayerActionsPanel::OnWarAction() {
    if (!CanUseGamepad())
        return;
    const Ref<WarPlayerActionButton>& command = slots[static_cast<std::size_t>(selectedGamepadButtonIndex)];
    if (!command->IsInteractable())
        return command->Object().Get<HoverNote>()->ShowForAWhile(); // what it waits for
    HoverNote::HideShown(); // what it explains is used, and lies on the map
    command->Press();
    Managers::Instance()->WarTileRaycaster()->ResetTiles();
}

void WarPlayerActionsPanel::Cycle(int by) {
    if (!CanUseGamepad())
        return;
    Units().EndAllModes();
    const int count = static_cast<int>(slots.size());
    selectedGamepadButtonIndex = (selectedGamepadButtonIndex + by + count) % count;
    ShowHighlight();
    slots[static_cast<std::size_t>(selectedGamepadButtonIndex)]->Object().Get<HoverNote>()->ShowForAWhile();
}

void WarPlayerActionsPanel::OnInputTypeChanged(GameManager::InputType inputType) {
    SetUnitStatsToggleState(false); // other devices have no button for it
    unitStatsToggle->Object().SetActive(inputType == GameManager::InputType::Touch);
    ShowHighlight();
}

void WarPlayerActionsPanel::ShowHighlight() {
    const bool isGamepad = GameManager::IsCurrentInputGamepad();
    for (std::size_t i = 0; i < slots.size(); ++i)
        slots[i]->SetHighlighted(isGamepad && static_cast<int>(i) == selectedGamepadButtonIndex);
}
