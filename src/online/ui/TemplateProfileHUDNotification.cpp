#include "online/ui/TemplateProfileHUDNotification.h"

#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<TemplateProfileHUDNotification> registration;

void TemplateProfileHUDNotification::Describe(Description<TemplateProfileHUDNotification>& description) {
    using Self = TemplateProfileHUDNotification;
    description.Fields<&Self::notificationText, &Self::iconContainer, &Self::canvasGroup,
                       &Self::animationSettings>();
}

void TemplateProfileHUDNotification::Setup(ProfileNotificationType type, const std::string& message) {
    notificationText->SetText(message);
    iconContainer->SetActive(type == ProfileNotificationType::ExperienceGained);
    Show();
}

// It lives one and a half durations. A promotion that comes with it would cover it meanwhile.
Sequence TemplateProfileHUDNotification::Show() {
    const float duration = animationSettings.duration;
    canvasGroup->SetOpacity(0.0f);
    Tween::Fade(canvasGroup, 1.0f, {duration / 2.0f});
    const Ref<ProfileHUDPanel> card = Panels::Instance()->ProfileHUDPanel();
    for (double seen = 0.0; seen < duration; seen += card->SecondsSeen())
        co_await NextFrame();
    Tween::Fade(canvasGroup, 0.0f, {duration / 2.0f}).Then(this, &TemplateProfileHUDNotification::End);
}

void TemplateProfileHUDNotification::End() {
    Panels::Instance()->ProfileHUDPanel()->DestroyNotification(this);
}
