#include "ui/hud/RightPanelCategoryToggle.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/NotificationIcon.h"

static const ComponentClass<RightPanelCategoryToggle> registration;

void RightPanelCategoryToggle::Describe(Description<RightPanelCategoryToggle>& description) {
    using Self = RightPanelCategoryToggle;
    description.Inherits<HoverNote>()
        .Fields<&Self::toggle, &Self::notificationIcon, &Self::layoutElement, &Self::canvasGroup,
                &Self::tooltip, &Self::animationSettings, &Self::defaultSize, &Self::highlightedSize,
                &Self::defaultOpacity, &Self::highlightedOpacity>()
        .Operations<&Self::OnValueChanged>();
}

// A tab that begins switched on raises nothing.
void RightPanelCategoryToggle::OnCreated() {
    HoverNote::OnCreated();
    const bool isOn = toggle->Value();
    tooltip->SetActive(isOn);
    notificationIcon->SetBadgeAlpha(isOn ? 0.0f : 1.0f);
    layoutElement->SetPreferredSize(glm::vec2(isOn ? highlightedSize : defaultSize));
    canvasGroup->SetOpacity(isOn ? highlightedOpacity : defaultOpacity);
}

void RightPanelCategoryToggle::OnValueChanged(bool state) {
    Hide();
    tooltip->SetActive(state);
    notificationIcon->SetBadgeAlpha(state ? 0.0f : 1.0f);
    AnimationSettings atOnce = animationSettings;
    atOnce.delay = 0.0f;
    Tween::PreferredSize(layoutElement, glm::vec2(state ? highlightedSize : defaultSize), atOnce);
    Tween::Fade(canvasGroup, state ? highlightedOpacity : defaultOpacity, atOnce);
}

void RightPanelCategoryToggle::SetNotificationState(bool state) {
    notificationIcon->SetShowing(state);
}

bool RightPanelCategoryToggle::GetNotificationState() const {
    return notificationIcon->IsShowing();
}

void RightPanelCategoryToggle::OnPointerEnter(const PointerEvent& event) {
    notificationIcon->SetBadgeAlpha(0.0f);
    if (!toggle->Value())
        HoverNote::OnPointerEnter(event);
}

void RightPanelCategoryToggle::OnSelect() {
    if (!toggle->Value())
        HoverNote::OnSelect();
}

void RightPanelCategoryToggle::OnPointerExit(const PointerEvent& event) {
    HoverNote::OnPointerExit(event);
    if (!toggle->Value())
        notificationIcon->SetBadgeAlpha(1.0f);
}
