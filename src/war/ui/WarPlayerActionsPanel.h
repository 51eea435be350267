#pragma once

#include "platform/scene/Component.h"

// The bar of what the player can call in: air strikes, air support, paratroopers, marines, reinforcements.
//
// Which of them is armed stands in WarTokenManager. A press on a toggle sets it there; the setters here only
// let the toggles follow.
class WarPlayerActionsPanel : public Component {
public:
    struct WarActionPanelValues {
        int airStrikeCooldown = 0;
        int bombCount = 0;
        int airSupportCooldown = 0;
        int paratrooperCount = 0;
        int marineCount = 0;
    };

    virtual void Setup(const WarActionPanelValues& values) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void SetBombToggleState(bool isOn) = 0;
    virtual void SetAirSupportToggleState(bool isOn) = 0;
    virtual void SetParatrooperToggleState(bool isOn) = 0;
    virtual void SetNavalInvasionToggleState(bool isOn) = 0;
    virtual void SetUnitStatsToggleState(bool isOn) = 0;
};
