#include "ui/hud/TemplateNotification.h"

#include "core/GameManager.h"
#include "map/TokenManager.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "util/Managers.h"

static const ComponentClass<TemplateNotification> registration;

static constexpr double readingSeconds = 1.0;

void TemplateNotification::Describe(Description<TemplateNotification>& description) {
    using Self = TemplateNotification;
    description
        .Fields<&Self::button, &Self::container, &Self::icon, &Self::title, &Self::subtitle,
                &Self::canvasGroup, &Self::gamepadButton, &Self::animationSettings>()
        .Operations<&Self::OnNotificationClick>();
}

void TemplateNotification::Setup(const NotificationPanel::NotificationData& notification) {
    currentNotificationData = notification;
    StoryPicture::Show(icon, notification.icon);
    title->SetText(StringExtensions::ToVariableFormatted(notification.title));
    subtitle->SetText(StringExtensions::ToVariableFormatted(notification.subtitle));
    subtitle->Object().SetActive(!notification.subtitle.empty());
    RectTransform& place = RectTransform::Of(Object());
    place.SetSizeDelta({place.SizeDelta().x, container->Height()}); // large letters need more
    button->SetInteractable(true);
    Show();
    staying = StayAndHide();
}

void TemplateNotification::Show() {
    PanelMotion::Fade(canvasGroup, true, animationSettings);
    Tween::SlideX(container, 0.0f, animationSettings);
}

// Its time stands still while nobody can read it.
Sequence TemplateNotification::StayAndHide() {
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    const float stayTime = notes->GetNotificationStayTime();
    for (double seen = 0.0; seen < stayTime; seen += notes->IsVeiled() ? 0.0 : Time::DeltaSeconds()) {
        isRead = isRead || seen > readingSeconds;
        co_await NextFrame();
    }
    hiding = Hide();
}

// On its way out it crosses what stands beside it, where the pointer may rest: caught there, it would come
// back.
Sequence TemplateNotification::Hide() {
    PanelMotion::Fade(canvasGroup, false, animationSettings);
    Tween::SlideX(container, -container->Width(), animationSettings);
    co_await Seconds(animationSettings.duration);
    Panels::Instance()->NotificationPanel()->DestroyNotification(this);
}

void TemplateNotification::StopSequences() {
    staying.Stop();
    hiding.Stop();
}

void TemplateNotification::CancelHide() {
    if (isClicked)
        return;
    StopSequences();
    Show();
}

void TemplateNotification::ResumeHide() {
    if (isClicked)
        return;
    StopSequences();
    staying = StayAndHide();
}

void TemplateNotification::OnNotificationClick() {
    isClicked = true;
    // The card of one would stay open where nobody sees it.
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    if (currentNotificationData.onClickAction)
        currentNotificationData.onClickAction();
    button->SetInteractable(false);
    hiding = Hide();
}

Rectangle TemplateNotification::Area() const {
    return container->WorldArea();
}

// A gamepad's cursor means the map below, where it would hold them for ever.
void TemplateNotification::OnPointerEnter(const PointerEvent&) {
    if (!GameManager::IsCurrentInputGamepad())
        Panels::Instance()->NotificationPanel()->CancelAllNotificationHide();
}

void TemplateNotification::OnPointerExit(const PointerEvent&) {
    Panels::Instance()->NotificationPanel()->ResumeAllNotificationHide();
}
