#include "ui/framework/MobileHandler.h"

#include "core/util/Platform.h"
#include "platform/scene/Description.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/RectTransform.h"

#include <cmath>

template <>
struct EnumNames<MobileHandler::Presence> {
    static constexpr std::pair<const char*, MobileHandler::Presence> names[] = {
        {"everywhere", MobileHandler::Presence::Everywhere},
        {"onlyOnMobile", MobileHandler::Presence::OnlyOnMobile},
        {"neverOnMobile", MobileHandler::Presence::NeverOnMobile}};
};

static const ComponentClass<MobileHandler> registration("MobileHandler");

void MobileHandler::Describe(Description<MobileHandler>& description) {
    description.Field("presence", &MobileHandler::presence)
        .Field("size", &MobileHandler::size)
        .Field("scaleFactor", &MobileHandler::scaleFactor)
        .Field("spacingFactor", &MobileHandler::spacingFactor);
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
    if (size != glm::vec2(0.0f))
        RectTransform::Of(Object()).SetSize(size);
    Transform().SetLocalScale(Transform().LocalScale() * scaleFactor);
    if (auto* group = Object().Get<LayoutGroup>())
        group->SetSpacing(std::abs(group->Spacing()) * spacingFactor);
}
