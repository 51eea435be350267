#include "ui/framework/texts/HyperlinksPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/TemplateHyperlink.h"
#include "util/SContentCreator.h"

static const ComponentClass<HyperlinksPanel> registration;
static const PanelClass<HyperlinksPanel> slot;

void HyperlinksPanel::Describe(Description<HyperlinksPanel>& description) {
    using Self = HyperlinksPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::container, &Self::hyperlinkContainer, &Self::templateHyperlink,
                &Self::noHyperlinksAvailableContainer>();
}

void HyperlinksPanel::Setup(const std::vector<Hyperlink>& hyperlinks,
                            const Ref<RectTransform>& containerRect) {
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

void HyperlinksPanel::Move(bool isIn) {
    PanelMotion::FadeAndGrow(container, canvasGroup, isIn, animationSettings);
}
