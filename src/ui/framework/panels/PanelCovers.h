#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <vector>

// What lies on the screen at one moment, and whom it keeps from the player. What is drawn decides: by the
// canvas's order, then the scene's.
//
// - A popup covers all that is drawn under it.
// - A centre panel covers the country map and the centre panels behind it. What stands beside it goes on.
// - An operation of the war covers the country map.
// - With a gamepad, any panel covers what gives orders or ends a turn: in the middle, at the side, or beside
//   a place of the map.
class PanelCovers {
public:
    PanelCovers() = default;
    // Those that show.
    PanelCovers(const std::vector<Ref<IUIPanel>>& popups, const std::vector<Ref<IUIPanel>>& centerPanels,
                const std::vector<Ref<IUIPanel>>& rightPanels);

    bool Cover(const Component& part) const;

private:
    std::vector<Ref<Component>> popups;
    std::vector<Ref<Component>> centerPanels;
    bool isGamepadTaken = false;
};
