#pragma once

#include "ui/framework/panels/CenterPanel.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <vector>

class Image;
class ReminderPanelData;
class TemplateReminderSegment;
class Text;

// Reminds the player of what was promised, and to whom. What is new there has a mark until the panel closes.
class ReminderPanel : public CenterPanel, public INonOverlappablePanel, public IRecordPanel {
public:
    static void Describe(Description<ReminderPanel>& description);

    void Setup(const Ref<ReminderPanelData>& reminderPanelData);

    const RecordKind& KindOfRecords() const override;
    void ShowRecord(const Ref<NarrativeRecord>& record) override;
    Ref<NarrativeRecord> ShownRecord() const override;

protected:
    void OnCreated() override;

private:
    void ForgetNews();

    Ref<Text> panelTitle;
    Ref<Text> panelSubtitle;
    Ref<Text> panelHeaderText;
    Ref<Image> footerIcon;
    Ref<TemplateReminderSegment> templateReminderSegment;
    Ref<SceneObject> reminderSegmentContainer;

    Ref<ReminderPanelData> currentReminderPanelData;
    std::vector<Ref<TemplateReminderSegment>> instantiatedReminderSegments;
};
