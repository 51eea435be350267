#pragma once

#include "platform/scene/Component.h"

// The bar at the screen's left, with the toggles that open the side panels.
class NavigationPanel : public Component {
public:
    // Decrees and war production, which must wait while a story fragment is played.
    virtual void SetLeftNavigationToggleStates(bool state) = 0;
};
