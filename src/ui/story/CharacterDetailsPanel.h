#pragma once

#include "platform/graphics/Color.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/RefreshStep.h"

#include <vector>

class Image;
class PortraitPanel;
class TemplateInfoText;
class Text;

// What is on file about the president, as the story stands.
class CharacterDetailsPanel : public CenterPanel,
                              public INonOverlappablePanel,
                              public IPanelWithHyperlinks,
                              public IRefreshablePanel {
public:
    static void Describe(Description<CharacterDetailsPanel>& description);

    void Setup();
    RefreshStep StepOfRefresh() const override { return RefreshStep::CharacterDetails; }
    void Refresh() override; // a story may lack it
    Ref<RectTransform> GetContainerRect() const override { return container; }

private:
    Ref<RectTransform> container;
    Ref<Image> signatureImage;
    Ref<Text> titleText;
    Ref<Text> subtitleText;
    Ref<SceneObject> sectionContentContainer;
    Ref<TemplateInfoText> templateInfoText;
    Color valueTextColor;
    Ref<PortraitPanel> portraitPanel;

    std::vector<Ref<TemplateInfoText>> instantiatedDetailsSections;
};
