#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelInterfaces.h"

// Lies over the war's map and its panels while the enemy moves. As a popup it keeps every pointer, finger and
// button from what it covers.
class WarVeil : public Component, public IUIPanel, public IPopupPanel {
public:
    static void Describe(Description<WarVeil>&) {}

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

private:
    void Fade(bool isIn);

    bool isShowing = false;
};
