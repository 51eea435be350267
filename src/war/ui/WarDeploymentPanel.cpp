#include "war/ui/WarDeploymentPanel.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/hud/HUDPanel.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/TemplateDeployingUnit.h"
#include "war/ui/TemplateDeploymentUnit.h"
#include "war/ui/WarHUDPanel.h"
#include "war/ui/WarInfoTextPanel.h"
#include "war/units/UnitActions.h"
#include "war/units/WarDeployment.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarDeploymentPanel> registration;
static const PanelClass<WarDeploymentPanel> slot;

namespace {

bool IsInitial() {
    return War().GetWarState() == WarFlowManager::WarState::InitialDeployment;
}

// The panel lies left of the middle, so what is farthest left goes there.
void ShowGround() {
    std::vector<Ref<WarTile>> ground = Map().GetEnabledTiles();
    std::erase_if(ground, [](const Ref<WarTile>& tile) {
        return !(IsInitial() ? tile->IsInitialDeploymentTile() : tile->IsReinforcementTile());
    });
    const auto place = [](const Ref<WarTile>& tile) { return tile->Transform().Position().x; };
    if (!ground.empty())
        WarScreen::LookAt(*std::ranges::min_element(ground, {}, place));
}

bool HasRoom(bool isAtSea) {
    return std::ranges::any_of(Map().GetEnabledTiles(), [isAtSea](const Ref<WarTile>& tile) {
        return tile->IsSea() == isAtSea && tile->IsReinforcementTile() &&
               !tile->IsHeldBy(WarAllegiance::Enemy) && !tile->GetCurrentToken();
    });
}

// Why nobody can be placed who is called up: of the chosen type, or without a choice of any. Empty where
// there is room.
std::string TellWhatIsFull() {
    if (War().GetWarState() != WarFlowManager::WarState::Reinforcement)
        return "";
    const Ref<WarUnitTypeData>& chosen = War().GetUnitTypeToDeploy();
    const bool isShip = chosen && chosen->IsNavalUnit();
    if (HasRoom(isShip) || (!chosen && HasRoom(true)))
        return "";
    return isShip ? "No anchorage is free." : "No land that our towns supply is free.";
}

bool IsOffered(const WarUnitTypeData& type) {
    return type.isTrainable || type.UnitTotalCount() > 0 || type.UnitDeployedCount() > 0;
}

} // namespace

void WarDeploymentPanel::Describe(Description<WarDeploymentPanel>& description) {
    using Self = WarDeploymentPanel;
    description.Inherits<WarEdgePanel>()
        .Fields<&Self::templateDeployingUnit, &Self::backButton, &Self::resetDeploymentButton,
                &Self::availableDeploymentUnits, &Self::templateDeploymentUnit,
                &Self::templateDeploymentUnitContainer, &Self::list>()
        .Operations<&Self::OnResetDeploymentClick, &Self::OnCancelReinforcementClick>();
}

std::string WarDeploymentPanel::GetUnitAlignmentName(WarUnitTypeData::UnitAlignment alignment) {
    switch (alignment) {
    case WarUnitTypeData::UnitAlignment::VexlanArmy:
        return "Vexlan Army";
    case WarUnitTypeData::UnitAlignment::HouseDovrek:
        return "House Dovrek";
    case WarUnitTypeData::UnitAlignment::HousePellam:
        return "House Pellam";
    case WarUnitTypeData::UnitAlignment::HouseCorvane:
        return "House Corvane";
    }
    return "";
}

// In the exercise nobody runs out.
std::string WarDeploymentPanel::GetUnitCountText(const WarUnitTypeData& unitType) {
    return WarOperationManager::IsTutorial() ? "" : std::to_string(unitType.UnitTotalCount());
}

void WarDeploymentPanel::OnCreated() {
    WarEdgePanel::OnCreated();
    Focus()->Setup({}, {}, {}, [this] { OnCloseButtonClick(); });
    buttons.Hear(buttons.UI().Cancel(), this, &WarDeploymentPanel::ReturnToList);
}

void WarDeploymentPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &WarDeploymentPanel::OnInputTypeChanged);
}

// --- what it shows

void WarDeploymentPanel::Setup() {
    setupFrame = Time::Frame();
    if (!IsShowing() && !templateDeployingUnit->IsShowing()) {
        WarScreen::RememberView();
        ShowGround();
    }
    templateDeployingUnit->Hide();
    resetDeploymentButton->SetActive(IsInitial());
    backButton->SetActive(!IsInitial());
    ShowUnits();
    WarScreen::HideCommands();
    CheckFrontline();
    if (!IsShowing())
        Show();
}

void WarDeploymentPanel::ShowUnits() {
    if (const Ref<WarUnitTypeData>& selected = War().GetUnitTypeToDeploy();
        selected && selected->UnitTotalCount() == 0)
        CancelUnitDeployment();
    SContentCreator::RemoveAllInstances(*templateDeploymentUnitContainer, instantiatedDeploymentUnits);
    for (const Ref<WarUnitTypeData>& type : availableDeploymentUnits)
        if (IsOffered(*type))
            SContentCreator::GetInstance(*templateDeploymentUnit, *templateDeploymentUnitContainer,
                                         instantiatedDeploymentUnits)
                .Setup(type, type == War().GetUnitTypeToDeploy());
}

void WarDeploymentPanel::Show() {
    WarEdgePanel::Show();
    if (const Ref<HUDPanel> bar = Panels::Instance()->HUDPanel())
        bar->Hide();
    SetDelayedDeploymentPanelFocus();
}

void WarDeploymentPanel::Hide() {
    const bool wasOpen = IsShowing() || templateDeployingUnit->IsShowing();
    templateDeployingUnit->Hide();
    WarEdgePanel::Hide();
    if (const Ref<HUDPanel> bar = Panels::Instance()->HUDPanel(); bar && wasOpen)
        bar->Show();
}

void WarDeploymentPanel::SetDelayedDeploymentPanelFocus() {
    FocusNextFrame();
}

Sequence WarDeploymentPanel::FocusNextFrame() {
    co_await NextFrame(); // the rows are made
    const Ref<Toggle> row = RowOf(std::exchange(typeToReturnTo, nullptr));
    if (row)
        list->BringIntoView(row->Object());
    else
        list->SetVerticalPosition(1.0f);
    Focus()->TakeFocusAt(row);
}

Ref<Toggle> WarDeploymentPanel::RowOf(const Ref<WarUnitTypeData>& type) const {
    const auto row = std::ranges::find(instantiatedDeploymentUnits, type,
                                       [](const auto& unit) { return unit->GetWarUnitTypeData(); });
    return row == instantiatedDeploymentUnits.end() ? nullptr : (*row)->GetToggle();
}

// --- the frontline

void WarDeploymentPanel::CheckFrontline() {
    frontlineCheck.Stop();
    frontlineCheck = WaitForFrontline();
}

Sequence WarDeploymentPanel::WaitForFrontline() {
    const Ref<Panels> panels = Panels::Instance();
    if (IsInitial()) {
        panels->WarHUDPanel()->Lock();
        co_await NextFrame();
    }
    const bool isReady = !IsInitial() || Map().IsFrontlineHeld();
    panels->WarHUDPanel()->SetInteractable(isReady);
    const std::string hindrance = isReady ? TellWhatIsFull() : "All frontline tiles must have a land unit.";
    if (hindrance.empty())
        panels->WarInfoTextPanel()->Hide();
    else
        panels->WarInfoTextPanel()->Setup(hindrance);
}

// --- choosing and placing

void WarDeploymentPanel::OnDeploymentUnitSelected(const Ref<WarUnitTypeData>& unitType) {
    War().SetUnitTypeToDeploy(unitType);
    if (!IsInitial())
        CheckFrontline(); // there may be no room for this type
    Managers::Instance()->WarTileRaycaster()->ResetTouchSelection();
    if (!GameManager::IsCurrentInputGamepad())
        return;
    templateDeployingUnit->Setup(*unitType);
    WarEdgePanel::Hide();
}

void WarDeploymentPanel::CancelUnitDeployment() {
    War().SetUnitTypeToDeploy(nullptr);
}

void WarDeploymentPanel::ResetAllUnitToggleStates() {
    for (const Ref<TemplateDeploymentUnit>& unit : instantiatedDeploymentUnits)
        unit->GetToggle()->SetValue(false);
    CancelUnitDeployment();
}

void WarDeploymentPanel::OnTokenDeployed(const Ref<WarToken>& unit) {
    deployedTokens.push_back(unit);
    OnStockChanged();
}

// Whoever places the last unit of a type with a gamepad chooses the next type.
void WarDeploymentPanel::OnStockChanged() {
    const Ref<WarUnitTypeData> type = War().GetUnitTypeToDeploy();
    if (!templateDeployingUnit->IsShowing() || !type || type->UnitTotalCount() == 0) {
        Setup();
        return;
    }
    templateDeployingUnit->Setup(*type);
    CheckFrontline();
}

// --- its end

// With a gamepad "Deploy" looks as if it placed the chosen unit under the cursor.
void WarDeploymentPanel::OnDoneClick() {
    if (IsInitial())
        return AskToBegin();
    if (templateDeployingUnit->IsShowing() && deployedTokens.empty() && TellWhatIsFull().empty())
        return Panels::Instance()->WarInfoTextPanel()->Setup("Nobody has been placed yet.");
    PlaceMarked();
    FinishReinforcement();
}

// A finger has chosen both the unit and its tile, and the small button there has the same name.
void WarDeploymentPanel::PlaceMarked() {
    const Ref<WarTile> tile = Map().GetHoveredWarTile();
    if (tile && GameManager::IsCurrentInputTouch() && tile->GetTileActionType() == TileActionType::Deploy)
        tile->OnTileCommitAction();
}

void WarDeploymentPanel::AskToBegin() {
    ReturnToList();
    PlayerPrompt::AskAsTitle("Are you sure about your initial deployment?",
                             [panel = Ref<WarDeploymentPanel>(this)] {
                                 if (panel)
                                     panel->BeginOperation();
                             });
}

void WarDeploymentPanel::BeginOperation() {
    deployedTokens.clear();
    CancelUnitDeployment();
    War().OnInitialDeploymentFinished();
}

// The view stays: a gamepad's cursor is its middle, and would leave who was just placed.
void WarDeploymentPanel::FinishReinforcement() {
    deployedTokens.clear();
    CancelUnitDeployment();
    Panels::Instance()->WarInfoTextPanel()->Hide();
    War().OnReinforcementFinished();
    Managers::Instance()->WarTileRaycaster()->ResetTiles(); // nobody there can be sent back any more
    if (!War().IsOutOfActionPoints())
        WarScreen::ShowCommands();
}

// Units that the enemy has beaten, or that stand for good, are none of its business.
void WarDeploymentPanel::OnCancelReinforcementClick() {
    for (const Ref<WarToken>& unit : std::exchange(deployedTokens, {}))
        if (unit && !unit->IsDead() && unit->IsRefundable())
            UnitActions::TakeBack(*unit);
    FinishReinforcement();
    WarScreen::ReturnToView();
}

void WarDeploymentPanel::OnResetDeploymentClick() {
    if (!GameManager::IsCurrentInputGamepad()) {
        ResetDeployment();
        return;
    }
    PlayerPrompt::Ask("Do you want to reset the deployment?", [panel = Ref<WarDeploymentPanel>(this)] {
        if (panel)
            panel->ResetDeployment();
    });
}

void WarDeploymentPanel::ResetDeployment() {
    CancelUnitDeployment();
    WarDeployment::ResetPlayerTokens();
    Setup();
    Managers::Instance()->WarTileRaycaster()->ResetTiles();
}

// --- gamepad

// From placing units.
void WarDeploymentPanel::ReturnToList() {
    if (!templateDeployingUnit->IsShowing())
        return;
    typeToReturnTo = War().GetUnitTypeToDeploy();
    CancelUnitDeployment();
    Setup();
}

// The press that brought the list back isn't meant for it.
void WarDeploymentPanel::OnCloseButtonClick() {
    if (!IsShowing() || setupFrame == Time::Frame())
        return;
    if (IsInitial())
        OnResetDeploymentClick();
    else
        OnCancelReinforcementClick();
}

void WarDeploymentPanel::OnInputTypeChanged(GameManager::InputType inputType) {
    if (inputType != GameManager::InputType::Gamepad && templateDeployingUnit->IsShowing())
        Setup();
    else if (inputType == GameManager::InputType::Gamepad && IsShowing())
        ResetAllUnitToggleStates();
}
