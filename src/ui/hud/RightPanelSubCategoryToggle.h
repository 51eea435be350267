#pragma once

#include "platform/scene/Component.h"

class NotificationIcon;
class Toggle;

// A tab within a category of a side panel.
class RightPanelSubCategoryToggle : public Component {
public:
    static void Describe(Description<RightPanelSubCategoryToggle>& description);

    const Ref<Toggle>& GetToggle() const { return toggle; }
    void SetNotificationState(bool state);

private:
    Ref<Toggle> toggle;
    Ref<NotificationIcon> notificationIcon;
};
