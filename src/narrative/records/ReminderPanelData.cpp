#include "narrative/records/ReminderPanelData.h"

const FieldTable ReminderPanelProperties::table = {
    Text<&ReminderPanelProperties::panelCondition>("PanelCondition"),
    Text<&ReminderPanelProperties::title>("Title"),
    Text<&ReminderPanelProperties::subtitle>("Subtitle"),
    Text<&ReminderPanelProperties::headerText>("HeaderText"),
    Picture<&ReminderPanelProperties::footerImagePath>("FooterImageName", "Reminder Panel"),
    TextList<&ReminderPanelProperties::segments>("Segment", 12),
};

const RecordKind ReminderPanelData::kind = {
    "IsReminderPanel",
    New<ReminderPanelData>,
    {Block<&ReminderPanelData::reminderPanelProperties>(), Block<&ReminderPanelData::appBundleProperties>()}};
