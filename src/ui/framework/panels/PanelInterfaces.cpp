#include "ui/framework/panels/PanelInterfaces.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/texts/HyperlinkHandler.h"

namespace {

template <typename Interface>
SceneObject& ObjectOf(const Interface& panel) {
    return dynamic_cast<const Component&>(panel).Object();
}

} // namespace

Ref<FocusablePanelComponent> IFocusablePanel::Focus() const {
    return ObjectOf(*this).Get<FocusablePanelComponent>();
}

std::vector<Hyperlink> IPanelWithHyperlinks::GetAllHyperlinks() const {
    std::vector<Hyperlink> links;
    for (const HyperlinkHandler* handler : ObjectOf(*this).GetInChildren<HyperlinkHandler>()) {
        if (!handler->Object().IsActiveInTree())
            continue;
        for (const Hyperlink& link : handler->GetHyperlinks())
            if (!HyperlinkHandler::IsIn(links, link))
                links.push_back(link);
    }
    return links;
}

bool IPanelWithHyperlinks::IsCurrentlyShowingHyperlinks() const {
    return !GetAllHyperlinks().empty();
}

Ref<RectTransform> IPanelWithHyperlinks::GetContainerRect() const {
    return &RectTransform::Of(ObjectOf(*this));
}
