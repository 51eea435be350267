#include "ui/framework/looks/NotificationIcon.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"

static const ComponentClass<NotificationIcon> registration("NotificationIcon");

void NotificationIcon::Describe(Description<NotificationIcon>&) {}

void NotificationIcon::Show() {
    isShowing = true;
    Scale(1.0f);
}

void NotificationIcon::Hide() {
    isShowing = false;
    Scale(0.0f);
}

void NotificationIcon::OnSwitchedOn() {
    shownSince = Time::Frame();
}

// A row that has just come has its badge, or has none.
void NotificationIcon::Scale(float to) {
    Tween::Scale(&Transform(), glm::vec3(to), {shownSince == Time::Frame() ? 0.0f : 0.2f});
}

void NotificationIcon::SetBadgeAlpha(float alpha) {
    Ref<CanvasGroup>(Object().Get<CanvasGroup>())->SetOpacity(alpha);
}
