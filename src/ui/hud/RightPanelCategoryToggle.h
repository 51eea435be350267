#pragma once

#include "platform/tween/AnimationSettings.h"
#include "ui/framework/texts/HoverNote.h"

class CanvasGroup;
class NotificationIcon;
class RectTransform;
class Toggle;

// A tab of a side panel. The one that is on is larger, says its name and hides its badge; so does the badge
// under the pointer. The others have their name in a note.
class RightPanelCategoryToggle : public HoverNote {
public:
    static void Describe(Description<RightPanelCategoryToggle>& description);

    const Ref<Toggle>& GetToggle() const { return toggle; }
    void OnValueChanged(bool state); // wired to the toggle

    void SetNotificationState(bool state);
    bool GetNotificationState() const;

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect() override;

protected:
    void OnCreated() override;

private:
    Ref<Toggle> toggle;
    Ref<NotificationIcon> notificationIcon;
    Ref<RectTransform> layoutElement;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> tooltip;
    AnimationSettings animationSettings;
    float defaultSize = 74.0f;
    float highlightedSize = 96.0f;
    float defaultOpacity = 0.7f;
    float highlightedOpacity = 1.0f;
};
