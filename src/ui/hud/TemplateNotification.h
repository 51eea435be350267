#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/hud/NotificationPanel.h"

class Button;
class CanvasGroup;
class Image;
class RectTransform;
class Text;

// One note at the side of the map: it stays for a while and slides away, and a click runs what it is about.
class TemplateNotification : public Component, public HoverHandler {
public:
    static void Describe(Description<TemplateNotification>& description);

    void Setup(const NotificationPanel::NotificationData& notification);
    const NotificationPanel::NotificationData& GetNotificationData() const { return currentNotificationData; }
    // Neither holds up one that was clicked: it is on its way out.
    void CancelHide();
    void ResumeHide();
    void OnNotificationClick();
    // On the screen, wherever it has slid to.
    Rectangle Area() const;
    // It was there for long enough, and nothing lay over it.
    bool IsRead() const { return isRead; }
    // A click does more than to put it away.
    bool LeadsOn() const { return !isClicked && currentNotificationData.onClickAction; }
    // That of a gamepad which clicks it.
    void ShowButton(bool isShown) { gamepadButton->SetActive(isShown); }

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

private:
    void Show();
    Sequence StayAndHide();
    Sequence Hide();
    void StopSequences();

    Ref<Button> button;
    Ref<RectTransform> container;
    Ref<Image> icon;
    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> gamepadButton;
    AnimationSettings animationSettings;

    NotificationPanel::NotificationData currentNotificationData;
    bool isClicked = false;
    bool isRead = false;
    Sequence staying;
    Sequence hiding;
};
