#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/Hyperlink.h"
#include "ui/framework/PanelInterfaces.h"

#include <vector>

class CanvasGroup;
class TemplateHyperlink;

// The gamepad's way to the links in a panel's texts: a list of them over that panel.
class HyperlinksPanel : public Component, public IUIPanel, public IFocusablePanel {
public:
    static void Describe(Description<HyperlinksPanel>& description);

    void Setup(const std::vector<Hyperlink>& hyperlinks, Ref<IFocusablePanel> focusablePanel,
               const Ref<RectTransform>& containerRect);
    void SetReturnFocusablePanel(Ref<IFocusablePanel> panel) { triggeredFocusablePanel = std::move(panel); }

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

protected:
    void OnCreated() override;

private:
    Sequence ReturnFocus();

    Ref<RectTransform> container;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;
    Ref<SceneObject> hyperlinkContainer;
    Ref<TemplateHyperlink> templateHyperlink;
    Ref<SceneObject> noHyperlinksAvailableContainer;
    std::vector<Ref<TemplateHyperlink>> instantiatedHyperlinks;
    Ref<IFocusablePanel> triggeredFocusablePanel; // gets the focus back
    bool isShowing = false;
};
