#include "ui/framework/looks/NotificationIcon.h"

#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"

static const ComponentClass<NotificationIcon> registration;

void NotificationIcon::Describe(Description<NotificationIcon>&) {}

void NotificationIcon::Show() {
    isShowing = true;
    Scale(1.0f);
}

void NotificationIcon::Hide() {
    isShowing = false;
    Scale(0.0f);
}

void NotificationIcon::Scale(float to) {
    Tween::Scale(&Transform(), glm::vec3(to), {0.2f});
}

void NotificationIcon::SetBadgeAlpha(float alpha) {
    Ref<CanvasGroup>(Object().Get<CanvasGroup>())->SetOpacity(alpha);
}
