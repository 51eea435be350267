#include "ui/screens/HyperlinksPanel.h"

#include "core/startup/GameManager.h"
#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selection.h"
#include "ui/framework/FocusablePanelComponent.h"
#include "ui/framework/PanelMotion.h"
#include "ui/framework/Panels.h"
#include "ui/screens/TemplateHyperlink.h"

static const ComponentClass<HyperlinksPanel> registration("HyperlinksPanel");
static const PanelClass<HyperlinksPanel> slot;

void HyperlinksPanel::Describe(Description<HyperlinksPanel>& description) {
    description.Field("container", &HyperlinksPanel::container)
        .Field("canvasGroup", &HyperlinksPanel::canvasGroup)
        .Field("animationSettings", &HyperlinksPanel::animationSettings)
        .Field("hyperlinkContainer", &HyperlinksPanel::hyperlinkContainer)
        .Field("templateHyperlink", &HyperlinksPanel::templateHyperlink)
        .Field("noHyperlinksAvailableContainer", &HyperlinksPanel::noHyperlinksAvailableContainer);
}

void HyperlinksPanel::OnCreated() {
    canvasGroup->SetInteractable(false);
}

void HyperlinksPanel::Setup(const std::vector<Hyperlink>& hyperlinks, Ref<IFocusablePanel> focusablePanel,
                            const Ref<RectTransform>& containerRect) {
    triggeredFocusablePanel = std::move(focusablePanel);
    noHyperlinksAvailableContainer->SetActive(hyperlinks.empty());
    if (const RectTransform* parent = container->ParentRect(); parent && containerRect)
        container->SetAnchoredPosition(parent->FromSpaceOf(*containerRect, containerRect->Area().Center()));

    SContentCreator::RemoveAllInstances(*hyperlinkContainer, instantiatedHyperlinks, true);
    for (const Hyperlink& hyperlink : hyperlinks) {
        TemplateHyperlink& button =
            SContentCreator::GetInstance(*templateHyperlink, *hyperlinkContainer, instantiatedHyperlinks);
        button.Setup(hyperlink);
    }
    Show();
}

void HyperlinksPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
    PanelMotion::FadeAndGrow(container, canvasGroup, true, animationSettings);
    Focus()->SetNavigationModeForPanel(true);
    Focus()->OnPanelFocus(true);
}

void HyperlinksPanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    PanelMotion::FadeAndGrow(container, canvasGroup, false, animationSettings);
    Focus()->SetNavigationModeForPanel(false);
    ReturnFocus();
}

Sequence HyperlinksPanel::ReturnFocus() {
    if (!GameManager::Instance()->IsCurrentInputGamepad())
        co_return;
    co_await NextFrame();
    const Ref<Panels> panels = Panels::Instance();
    if (panels->IsMenuShowing() || panels->IsPromptShowing())
        co_return; // opened over the list, and keeps the focus
    Selection::Clear();
    if (const Ref<FocusablePanelComponent> focus =
            triggeredFocusablePanel ? triggeredFocusablePanel->Focus() : nullptr)
        focus->OnPanelFocus(true);
}
