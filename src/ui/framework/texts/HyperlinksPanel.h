#pragma once

#include "ui/framework/panels/PopupPanel.h"
#include "ui/framework/texts/Hyperlink.h"

#include <vector>

class TemplateHyperlink;

// The gamepad's way to the links in a panel's texts: a list of them over that panel.
class HyperlinksPanel : public PopupPanel {
public:
    static void Describe(Description<HyperlinksPanel>& description);

    void Setup(const std::vector<Hyperlink>& hyperlinks, const Ref<RectTransform>& containerRect);

protected:
    void Move(bool isIn) override;

private:
    Ref<RectTransform> container;
    Ref<SceneObject> hyperlinkContainer;
    Ref<TemplateHyperlink> templateHyperlink;
    Ref<SceneObject> noHyperlinksAvailableContainer;
    std::vector<Ref<TemplateHyperlink>> instantiatedHyperlinks;
};
