#pragma once

#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"
#include "war/ui/WarEdgePanel.h"

class Text;
class WarPips;
class WarVeil;

// The action points of the turn, and the button that ends it.
//
// Two things may lock the button: a script, and a deployment that isn't done yet.
class WarHUDPanel : public WarEdgePanel, public ITurnPart {
public:
    enum class WarHUDButtonState { EndTurn = 0, EnemyTurn = 1, ReinforcementDeploy = 2, OperationStart = 3 };

    static void Describe(Description<WarHUDPanel>& description);

    // Refreshes the points and shows itself.
    void Setup();
    void Setup(WarHUDButtonState buttonState);
    void Hide() override;
    void SetInteractable(bool isInteractable); // by the deployment
    void Lock();                               // for a frame, while that is looked through: it keeps its look
    bool IsInteractable() const;
    // The veil over the map while the enemy moves. It catches clicks.
    void SetEnemyTurnBackgroundState(bool isOn);

    // Wired to the buttons.
    void OnButtonClick();
    void OnRestartButtonClick();

protected:
    void OnCreated() override;
    void OnWarFragmentEnd() override;

private:
    void EnableOperationRestart() { SetRestartEnabled(true); }
    void DisableOperationRestart() { SetRestartEnabled(false); }
    void EnableOperationEndTurn() { SetEndTurnEnabled(true); }
    void DisableOperationEndTurn() { SetEndTurnEnabled(false); }
    void SetRestartEnabled(bool isEnabled);
    void SetEndTurnEnabled(bool isEnabled);
    void Unlock(); // what scripts have locked

    void TellOutOfMoves(bool isOut);
    void OnEndTurn();
    void OnRestart();
    void EndTurn();
    void Restart();

    Ref<Text> buttonText;
    Ref<WarPips> actionPoints;
    Ref<SceneObject> restartButton;
    Ref<CanvasGroup> restartButtonCanvasGroup;
    Ref<SceneObject> defaultButton; // the button's two faces
    Ref<SceneObject> enemyTurnButton;
    Ref<CanvasGroup> buttonCanvasGroup;
    Ref<CanvasGroup> endTurnButtonContainerCanvasGroup;
    Ref<WarVeil> enemyTurnVeil;

    WarHUDButtonState currentState = WarHUDButtonState::EndTurn;
    double deployedAt = -1.0;
    bool isTellingOutOfMoves = false;
    PanelButtons buttons;
};
