#include "ui/story/ScrollFit.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>

static const ComponentClass<ScrollFit> registration("ScrollFit");

void ScrollFit::Describe(Description<ScrollFit>& description) {
    description.Field("sheet", &ScrollFit::sheet).Field("minimum", &ScrollFit::minimum);
}

void ScrollFit::OnLateFrame() {
    RectTransform& view = RectTransform::Of(Object());
    const float others = sheet->Height() - view.Height();
    const float room = std::max(sheet->ParentRect()->Height() - others, minimum);
    const float height = std::min(Object().Get<ScrollView>()->Content()->Height(), room);
    if (height != view.PreferredSize().y)
        view.SetPreferredSize({RectTransform::unset, height});
}
