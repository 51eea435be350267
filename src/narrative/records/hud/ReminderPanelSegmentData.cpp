#include "narrative/records/hud/ReminderPanelSegmentData.h"

const FieldTable ReminderPanelSegmentProperties::table = {
    Text<&ReminderPanelSegmentProperties::title>("Title"),
    Bool<&ReminderPanelSegmentProperties::isNotificationActive>("IsNotificationActive"),
    Slots<&ReminderPanelSegmentProperties::segmentConditions>(
        6, {Required(RawText<&ReminderSegmentCondition::condition>("Condition", Means::Condition)),
            Required(RawText<&ReminderSegmentCondition::text>("SegmentText"))}),
};

const RecordKind ReminderPanelSegmentData::kind = {
    "IsReminderPanelSegment",
    New<ReminderPanelSegmentData>,
    {Block<&ReminderPanelSegmentData::reminderPanelSegmentProperties>(),
     Block<&ReminderPanelSegmentData::appBundleProperties>()}};
