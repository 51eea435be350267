#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/PanelInterfaces.h"

class WarUnitTypeData;

// Lets the player choose which units to place, before an operation and in between.
//
// It only shows and chooses: the choice is kept by WarFlowManager::unitTypeToDeploy, and units are placed and
// taken back by WarDeployment. Its buttons end the deployment by WarFlowManager::OnInitialDeploymentFinished
// and OnReinforcementFinished.
class WarDeploymentPanel : public Component, public IUIPanel {
public:
    // For the current state of the war.
    virtual void Setup() = 0;
    virtual void SetDelayedDeploymentPanelFocus() = 0;

    // What has happened on the map.
    virtual void OnTokenDeployed(const Ref<WarUnitTypeData>& unitType) = 0;
    virtual void OnTokenRefunded(const Ref<WarUnitTypeData>& unitType) = 0;
    // The choice was dropped.
    virtual void ResetAllUnitToggleStates() = 0;
};
