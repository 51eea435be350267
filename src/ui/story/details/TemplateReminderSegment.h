#pragma once

#include "platform/scene/Component.h"

#include <string>

class NotificationIcon;
class ReminderPanelSegmentData;
class Text;

// One matter among the reminders, as it stands now.
class TemplateReminderSegment : public Component {
public:
    static void Describe(Description<TemplateReminderSegment>& description);

    void Setup(const Ref<ReminderPanelSegmentData>& segment, const std::string& text);
    const Ref<ReminderPanelSegmentData>& GetReminderPanelSegmentData() const {
        return currentReminderPanelSegmentData;
    }

private:
    Ref<Text> segmentTitle;
    Ref<Text> segmentText;
    Ref<NotificationIcon> notificationIcon;
    Ref<ReminderPanelSegmentData> currentReminderPanelSegmentData;
};
