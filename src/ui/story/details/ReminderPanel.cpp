#include "ui/story/details/ReminderPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/ReminderPanelData.h"
#include "narrative/records/hud/ReminderPanelSegmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/details/TemplateReminderSegment.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<ReminderPanel> registration;
static const PanelClass<ReminderPanel> slot;

void ReminderPanel::Describe(Description<ReminderPanel>& description) {
    using Self = ReminderPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::panelTitle, &Self::panelSubtitle, &Self::panelHeaderText, &Self::footerIcon,
                &Self::templateReminderSegment, &Self::reminderSegmentContainer>();
}

void ReminderPanel::OnCreated() {
    CenterPanel::OnCreated();
    onHide.Add(this, &ReminderPanel::ForgetNews);
}

const RecordKind& ReminderPanel::KindOfRecords() const {
    return ReminderPanelData::kind;
}

void ReminderPanel::ShowRecord(const Ref<NarrativeRecord>& record) {
    Setup(RefCast<ReminderPanelData>(record));
}

Ref<NarrativeRecord> ReminderPanel::ShownRecord() const {
    return IsShowing() ? currentReminderPanelData : nullptr;
}

using ReminderCondition = ReminderPanelSegmentProperties::ReminderSegmentCondition;

// An empty condition never holds here.
static bool IsToldNow(const ReminderCondition& reminder) {
    return !reminder.condition.empty() && !reminder.text.empty() &&
           ArticyLuaHelper::IsTrue(reminder.condition);
}

void ReminderPanel::Setup(const Ref<ReminderPanelData>& reminderPanelData) {
    Hide(); // the one shown before has been read
    currentReminderPanelData = reminderPanelData;
    const ReminderPanelProperties& properties = reminderPanelData->reminderPanelProperties;
    StoryText::Show(panelTitle, properties.title);
    StoryText::Show(panelSubtitle, properties.subtitle);
    StoryText::Show(panelHeaderText, properties.headerText);
    StoryPicture::Show(footerIcon, StoryPicture::PathOf(properties.footerImagePath));

    SContentCreator::RemoveAllInstances(*reminderSegmentContainer, instantiatedReminderSegments);
    for (const std::string& name : properties.segments) {
        const Ref<ReminderPanelSegmentData> segment = ArticyDataManager::Find<ReminderPanelSegmentData>(name);
        if (!segment)
            continue;
        const auto& conditions = segment->reminderPanelSegmentProperties.segmentConditions;
        const auto told = std::ranges::find_if(conditions, IsToldNow);
        if (told != conditions.end())
            SContentCreator::GetInstance(*templateReminderSegment, *reminderSegmentContainer,
                                         instantiatedReminderSegments)
                .Setup(segment, told->text);
    }
    Show();
}

void ReminderPanel::ForgetNews() {
    for (const Ref<TemplateReminderSegment>& segment : instantiatedReminderSegments)
        segment->GetReminderPanelSegmentData()->SetIsNotificationActive(false);
}
