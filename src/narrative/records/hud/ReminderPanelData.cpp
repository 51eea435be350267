#include "narrative/records/hud/ReminderPanelData.h"

const FieldTable ReminderPanelProperties::table = {
    Text<&ReminderPanelProperties::panelCondition>("PanelCondition", Means::Condition),
    Text<&ReminderPanelProperties::title>("Title"),
    Text<&ReminderPanelProperties::subtitle>("Subtitle"),
    Text<&ReminderPanelProperties::headerText>("HeaderText"),
    Picture<&ReminderPanelProperties::footerImagePath>("FooterImageName", "Reminder Panel"),
    TextList<&ReminderPanelProperties::segments>("Segment", 12, Means::Record("ReminderPanelSegment")),
};

const RecordKind ReminderPanelData::kind = {
    "IsReminderPanel",
    New<ReminderPanelData>,
    {Block<&ReminderPanelData::reminderPanelProperties>(), Block<&ReminderPanelData::appBundleProperties>()}};
