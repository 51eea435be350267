#pragma once

#include "ui/hud/navigation/NavigationToggleType.h"
#include "ui/hud/navigation/PanelToggle.h"

// A toggle for a panel that every story has.
class NavigationToggle : public PanelToggle {
public:
    static void Describe(Description<NavigationToggle>& description);

    // Without a panel in the scene the toggle isn't there.
    void Setup(const Ref<IUIPanel>& panel);
    NavigationToggleType GetNavigationToggleType() const { return navigationToggleType; }

private:
    NavigationToggleType navigationToggleType{};
};
