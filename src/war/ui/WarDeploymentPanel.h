#pragma once

#include "core/GameManager.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"
#include "war/ui/WarEdgePanel.h"
#include "war/units/WarUnitTypeData.h"

#include <string>
#include <vector>

class ScrollView;
class TemplateDeployingUnit;
class TemplateDeploymentUnit;
class Toggle;
class WarToken;

// Lets the player choose which units to place, before an operation and in between.
//
// It only shows and chooses: the choice is kept by WarFlowManager, and units are placed and taken back by
// WarDeployment. Its buttons end the deployment by WarFlowManager::OnInitialDeploymentFinished and
// OnReinforcementFinished. With a gamepad it makes room for the map while units of a type are placed.
class WarDeploymentPanel : public WarEdgePanel, public IUIPanel, public IFocusablePanel, public ITurnPart {
public:
    static void Describe(Description<WarDeploymentPanel>& description);
    static std::string GetUnitAlignmentName(WarUnitTypeData::UnitAlignment alignment);
    static std::string GetUnitCountText(const WarUnitTypeData& unitType); // how many still wait

    // For the current state of the war.
    void Setup();
    void SetDelayedDeploymentPanelFocus();
    void Show() override;
    void Hide() override; // for good, also while units are placed with a gamepad
    bool IsShowing() const override { return WarEdgePanel::IsShowing(); }

    // What has happened on the map.
    void OnTokenDeployed(const Ref<WarToken>& unit);
    void OnTokenRefunded() { OnStockChanged(); }

    // By the rows.
    void OnDeploymentUnitSelected(const Ref<WarUnitTypeData>& unitType);
    void CancelUnitDeployment();
    // The choice was dropped.
    void ResetAllUnitToggleStates();

    // Wired to the buttons; the first one is that of the war's HUD.
    void OnDoneClick();
    void OnResetDeploymentClick();
    void OnCancelReinforcementClick();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void OnStockChanged();
    void ShowUnits();
    void CheckFrontline();
    Sequence WaitForFrontline();
    Sequence FocusNextFrame();
    Ref<Toggle> RowOf(const Ref<WarUnitTypeData>& type) const;

    void AskToBegin();
    void BeginOperation();
    void PlaceMarked();
    void FinishReinforcement();
    void ResetDeployment();

    void ReturnToList();
    void OnCloseButtonClick();
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<TemplateDeployingUnit> templateDeployingUnit;
    Ref<SceneObject> backButton;
    Ref<SceneObject> resetDeploymentButton;
    std::vector<Ref<WarUnitTypeData>> availableDeploymentUnits; // in the order of the list
    Ref<TemplateDeploymentUnit> templateDeploymentUnit;
    Ref<SceneObject> templateDeploymentUnitContainer;
    Ref<ScrollView> list;
    std::vector<Ref<TemplateDeploymentUnit>> instantiatedDeploymentUnits;

    Ref<WarUnitTypeData> typeToReturnTo;       // whose row gets the frame
    std::vector<Ref<WarToken>> deployedTokens; // since the panel was opened
    Sequence frontlineCheck;
    long long setupFrame = -1;
    PanelButtons buttons;
};
