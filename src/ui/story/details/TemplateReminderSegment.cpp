#include "ui/story/details/TemplateReminderSegment.h"

#include "narrative/records/hud/ReminderPanelSegmentData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/texts/StoryText.h"

static const ComponentClass<TemplateReminderSegment> registration;

void TemplateReminderSegment::Describe(Description<TemplateReminderSegment>& description) {
    description.Fields<&TemplateReminderSegment::segmentTitle, &TemplateReminderSegment::segmentText,
                       &TemplateReminderSegment::notificationIcon>();
}

void TemplateReminderSegment::Setup(const Ref<ReminderPanelSegmentData>& segment, const std::string& text) {
    currentReminderPanelSegmentData = segment;
    StoryText::Show(segmentTitle, segment->reminderPanelSegmentProperties.title);
    StoryText::Show(segmentText, text);
    notificationIcon->SetShowing(segment->IsNotificationActive());
}
