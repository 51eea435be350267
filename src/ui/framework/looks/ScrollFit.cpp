#include "ui/framework/looks/ScrollFit.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>

static const ComponentClass<ScrollFit> registration;

void ScrollFit::Describe(Description<ScrollFit>& description) {
    description.Fields<&ScrollFit::minimum>();
}

void ScrollFit::OnLateFrame() {
    if (!layout.HasChanged())
        return;
    RectTransform& view = RectTransform::Of(Object());
    const float height = Object().Get<ScrollView>()->Content()->Height();
    if (height == view.PreferredSize().y)
        return;
    view.SetPreferredSize({RectTransform::unset, height});
    view.SetMinimumSize({RectTransform::unset, std::min(height, minimum)});
}
