#include "war/ui/WarHUDPanel.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/ui/WarInfoTextPanel.h"
#include "war/ui/WarPips.h"
#include "war/ui/WarPlayerActionsPanel.h"
#include "war/ui/WarVeil.h"
#include "war/units/WarTokenManager.h"

static const ComponentClass<WarHUDPanel> registration;
static const PanelClass<WarHUDPanel> slot;

using ButtonState = WarHUDPanel::WarHUDButtonState;

static constexpr float lockedOpacity = 0.5f;

namespace {

const char* CaptionOf(ButtonState state) {
    switch (state) {
    case ButtonState::OperationStart:
        return "Start";
    case ButtonState::ReinforcementDeploy:
        return "Deploy";
    case ButtonState::EndTurn:
    case ButtonState::EnemyTurn:
        break;
    }
    return "End Turn";
}

} // namespace

void WarHUDPanel::Describe(Description<WarHUDPanel>& description) {
    using Self = WarHUDPanel;
    description.Inherits<WarEdgePanel>()
        .Fields<&Self::buttonText, &Self::actionPoints, &Self::restartButton, &Self::restartButtonCanvasGroup,
                &Self::defaultButton, &Self::enemyTurnButton, &Self::buttonCanvasGroup,
                &Self::endTurnButtonContainerCanvasGroup, &Self::enemyTurnVeil>()
        .Operations<&Self::OnButtonClick, &Self::OnRestartButtonClick>();
}

void WarHUDPanel::OnCreated() {
    WarEdgePanel::OnCreated();
    FunctionRegistry::Register(this, "EnableOperationRestart", &WarHUDPanel::EnableOperationRestart);
    FunctionRegistry::Register(this, "DisableOperationRestart", &WarHUDPanel::DisableOperationRestart);
    FunctionRegistry::Register(this, "EnableOperationEndTurn", &WarHUDPanel::EnableOperationEndTurn);
    FunctionRegistry::Register(this, "DisableOperationEndTurn", &WarHUDPanel::DisableOperationEndTurn);
    buttons.Hear(buttons.UI().WarEndTurn(), this, &WarHUDPanel::OnEndTurn);
    buttons.Hear(buttons.UI().OpenHyperlinks(), this, &WarHUDPanel::OnRestart);
}

// --- what it shows

void WarHUDPanel::Setup(ButtonState buttonState) {
    if (currentState == ButtonState::ReinforcementDeploy && buttonState == ButtonState::EndTurn)
        deployedAt = Time::Seconds();
    currentState = buttonState;
    defaultButton->SetActive(buttonState != ButtonState::EnemyTurn);
    enemyTurnButton->SetActive(buttonState == ButtonState::EnemyTurn);
    buttonText->SetText(CaptionOf(buttonState));
    Setup();
}

void WarHUDPanel::Setup() {
    actionPoints->Show(War().ActionPointsPerTurn(), War().GetCurrentActionPoints());
    TellOutOfMoves(War().IsOutOfActionPoints());
    restartButton->SetActive(WarOperationManager::IsTutorial());
    Show();
}

void WarHUDPanel::Hide() {
    TellOutOfMoves(false);
    WarEdgePanel::Hide();
}

// Others write there too: it only takes back what it has written itself.
void WarHUDPanel::TellOutOfMoves(bool isOut) {
    const Ref<WarInfoTextPanel> info = Panels::Instance()->WarInfoTextPanel();
    if (!info || (!isOut && !isTellingOutOfMoves))
        return;
    isTellingOutOfMoves = isOut;
    if (isOut)
        info->Setup("Out of moves. End Turn to proceed.");
    else
        info->Hide();
}

void WarHUDPanel::SetEnemyTurnBackgroundState(bool isOn) {
    if (isOn)
        enemyTurnVeil->Show();
    else
        enemyTurnVeil->Hide();
}

// --- locks

void WarHUDPanel::SetInteractable(bool isInteractable) {
    buttonCanvasGroup->SetInteractable(isInteractable);
    buttonCanvasGroup->SetOpacity(isInteractable ? 1.0f : lockedOpacity);
}

void WarHUDPanel::Lock() {
    buttonCanvasGroup->SetInteractable(false);
}

bool WarHUDPanel::IsInteractable() const {
    return buttonCanvasGroup->IsInteractable() && endTurnButtonContainerCanvasGroup->IsInteractable();
}

void WarHUDPanel::SetRestartEnabled(bool isEnabled) {
    PanelMotion::SetVisible(restartButtonCanvasGroup, isEnabled);
}

void WarHUDPanel::SetEndTurnEnabled(bool isEnabled) {
    endTurnButtonContainerCanvasGroup->SetOpacity(isEnabled ? 1.0f : lockedOpacity);
    endTurnButtonContainerCanvasGroup->SetInteractable(isEnabled);
    endTurnButtonContainerCanvasGroup->SetBlocksRaycasts(isEnabled);
}

void WarHUDPanel::Unlock() {
    SetRestartEnabled(true);
    SetEndTurnEnabled(true);
    if (const Ref<WarPlayerActionsPanel> commands = Panels::Instance()->WarPlayerActionsPanel())
        commands->EnableWarActionsPanel();
}

void WarHUDPanel::OnWarFragmentEnd() {
    Unlock();
    Hide();
}

// --- buttons

void WarHUDPanel::OnEndTurn() {
    if (IsShowing() && IsInteractable() && !War().IsShowingEndWarFragmentButton())
        OnButtonClick();
}

// The map has no links: their button is free while no panel is open.
void WarHUDPanel::OnRestart() {
    if (IsShowing() && WarOperationManager::IsTutorial() && restartButtonCanvasGroup->IsInteractable())
        OnRestartButtonClick();
}

// Nothing is decided beside an open book: the first press closes it. Nor does a double click on
// "Deploy" end the turn.
void WarHUDPanel::OnButtonClick() {
    constexpr double secondsOfDoubleClick = 0.5;
    if (Time::Seconds() - deployedAt < secondsOfDoubleClick)
        return;
    if (Panels::Instance()->IsAnyRightPanelShowing())
        return Panels::Instance()->HideRightPanels();
    if (currentState == ButtonState::EndTurn)
        EndTurn();
    else if (currentState != ButtonState::EnemyTurn)
        Panels::Instance()->WarDeploymentPanel()->OnDoneClick();
}

void WarHUDPanel::EndTurn() {
    if (War().IsOutOfActionPoints()) {
        TellOutOfMoves(false);
        War().EndWarTurn();
        return;
    }
    PlayerPrompt::AskAsTitle("You still have moves left. Do you want to end the turn?",
                             [] { War().EndWarTurn(); });
}

void WarHUDPanel::OnRestartButtonClick() {
    PlayerPrompt::Ask("Are you sure you want to restart the tutorial?", [panel = Ref<WarHUDPanel>(this)] {
        if (panel)
            panel->Restart();
    });
}

// What the player has called in, or is about to, belongs to the units that go now.
void WarHUDPanel::Restart() {
    Unlock();
    if (War().IsDeploying())
        Panels::Instance()->WarDeploymentPanel()->OnCancelReinforcementClick();
    Units().EndAllModes();
    War().RestartWarFragment();
}
