#pragma once

#include "platform/scene/Component.h"

class HUDPanelData;

// The statistics as a menu for the gamepad.
class GamepadMenuPanel : public Component {
public:
    virtual void Setup(const Ref<HUDPanelData>& hudPanelData) = 0;
};
