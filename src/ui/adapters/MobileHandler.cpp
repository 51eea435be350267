#include "ui/adapters/MobileHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/RectTransform.h"
#include "util/Platform.h"

#include <cmath>

static const ComponentClass<MobileHandler> registration;

void MobileHandler::Describe(Description<MobileHandler>& description) {
    using Self = MobileHandler;
    description
        .Fields<&Self::presence, &Self::size, &Self::margins, &Self::scaleFactor, &Self::spacingFactor>();
}

// Sides that are stretched over the parent still reach as far as before.
static void Enlarge(RectTransform& rect, float factor) {
    rect.SetLocalScale(rect.LocalScale() * factor);
    glm::vec2 minimum = rect.AnchorMinimum();
    glm::vec2 maximum = rect.AnchorMaximum();
    glm::vec2 sizeDelta = rect.SizeDelta();
    for (int axis = 0; axis < 2; ++axis) {
        const float reach = maximum[axis] - minimum[axis];
        if (reach == 0.0f)
            continue;
        minimum[axis] += rect.Pivot()[axis] * (reach - reach / factor);
        maximum[axis] = minimum[axis] + reach / factor;
        sizeDelta[axis] /= factor;
    }
    rect.SetAnchors(minimum, maximum);
    rect.SetSizeDelta(sizeDelta);
}

void MobileHandler::OnCreated() {
    if (!Platform::IsMobile()) {
        if (presence == Presence::OnlyOnMobile)
            Object().SetActive(false);
        return;
    }
    if (presence == Presence::NeverOnMobile) {
        Object().Destroy();
        return;
    }
    RectTransform& rect = RectTransform::Of(Object());
    if (size != glm::vec2(0.0f))
        rect.SetSize(size);
    if (margins != unset)
        rect.SetMargins(margins);
    if (auto* canvas = Object().Get<Canvas>(); canvas && !canvas->IsNested())
        canvas->SetMagnification(scaleFactor);
    else
        Enlarge(rect, scaleFactor);
    if (auto* group = Object().Get<LayoutGroup>())
        group->SetSpacing(std::abs(group->Spacing()) * spacingFactor);
}
