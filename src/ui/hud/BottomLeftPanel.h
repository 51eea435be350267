#pragma once

#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/EdgePanel.h"

#include <glm/vec2.hpp>

class PortraitPanel;
class Text;

// The player's character in the corner of the map, with name and office.
class BottomLeftPanel : public EdgePanel, public IRefreshablePanel {
public:
    static void Describe(Description<BottomLeftPanel>& description);

    void Setup();

    HUDPlace PlaceInHUD() const override { return HUDPlace::Portrait; }
    RefreshStep StepOfRefresh() const override { return RefreshStep::BottomLeft; }
    void Refresh() override { Setup(); }

    // The upper right one of its name plate, in pixels from the bottom left.
    glm::vec2 PlateCorner() const;

    // Opens or closes what there is to read about the character.
    void OnPortraitClicked();

protected:
    void Slide(bool isIn, const AnimationSettings& settings) override;

private:
    Ref<PortraitPanel> portraitPanel;
    Ref<Text> title;
    Ref<Text> subtitle;
};
