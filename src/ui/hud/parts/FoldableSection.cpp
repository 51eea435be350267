#include "ui/hud/parts/FoldableSection.h"

#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/FoldLayout.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/NotificationIcon.h"

static const ComponentClass<FoldableSection> registration;

namespace {

const glm::vec3 pointingUp(0.0f);
const glm::vec3 pointingDown(0.0f, 0.0f, 180.0f);

} // namespace

void FoldableSection::Describe(Description<FoldableSection>& description) {
    using Self = FoldableSection;
    description
        .Fields<&Self::toggle, &Self::title, &Self::arrow, &Self::content, &Self::contentGroup,
                &Self::notificationIcon, &Self::defaultTextColor, &Self::highlightedTextColor,
                &Self::expandSettings, &Self::minimizeSettings>()
        .Operations<&Self::OnValueChanged>();
}

void FoldableSection::OnCreated() {
    SetOpenAtOnce(toggle->Value());
}

SceneObject& FoldableSection::Content() const {
    return content->Object();
}
bool FoldableSection::IsOpen() const {
    return toggle->Value();
}

void FoldableSection::SetOpen(bool isOpen) {
    toggle->SetValue(isOpen);
}

void FoldableSection::SetOpenAtOnce(bool isOpen) {
    toggle->SetValueSilently(isOpen);
    ShowState(isOpen);
    arrow->Transform().SetLocalRotation(isOpen ? pointingUp : pointingDown);
    contentGroup->SetOpacity(isOpen ? 1.0f : 0.0f);
    content->SetOpenness(isOpen ? 1.0f : 0.0f);
    SwitchOffIfClosed();
}

void FoldableSection::OnValueChanged(bool state) {
    ShowState(state);
    Tween::Rotate(&arrow->Transform(), state ? pointingUp : pointingDown, expandSettings);
    Tween::Fade(contentGroup, state ? 1.0f : 0.0f, expandSettings);
    Tween::Property(TweenProperty::Of(content, "openness", &FoldLayout::Openness, &FoldLayout::SetOpenness),
                    glm::vec4(state ? 1.0f : 0.0f), state ? expandSettings : minimizeSettings)
        .Then(this, &FoldableSection::SwitchOffIfClosed);
    onOpenChanged.Raise(state);
}

void FoldableSection::ShowState(bool isOpen) {
    const Color& color = isOpen ? highlightedTextColor : defaultTextColor;
    title->SetColor(color);
    arrow->SetColor(color);
    contentGroup->SetInteractable(isOpen);
    content->Object().SetActive(true);
    if (notificationIcon)
        notificationIcon->SetBadgeAlpha(isOpen ? 0.0f : 1.0f);
}

void FoldableSection::SwitchOffIfClosed() {
    content->Object().SetActive(IsOpen());
}

void FoldableSection::SetNotificationState(bool state) {
    notificationIcon->SetShowing(state);
}
bool FoldableSection::GetNotificationState() const {
    return notificationIcon->IsShowing();
}
