#pragma once

#include "platform/scene/FieldSource.h"
#include "ui/hud/navigation/PanelToggle.h"

class Image;
class IRecordPanel;
class NarrativeRecord;

// A toggle for one record of the story: a graph, the reminders, the decrees or the war's production.
class TemplatePanelToggle : public PanelToggle {
public:
    static void Describe(Description<TemplatePanelToggle>& description);

    void Setup(const Ref<NarrativeRecord>& record, const Ref<IRecordPanel>& panel);
    void SetTitle(const std::string& title); // its variables change with the story
    const Ref<NarrativeRecord>& GetRecord() const { return record; }
    // Its icon is pale while it can't be used; what lies behind the bar never shines through.
    void SetInteractableState(bool isInteractable);
    bool IsInteractable() const;

    // Of its kind of panel.
    const AssetPath& Icon() const;

    bool IsGraphPanelToggle() const;
    bool IsReminderPanelToggle() const;
    bool IsReusableDecreesPanelToggle() const;
    bool IsWarProductionPanelToggle() const;

protected:
    void OpenPanel() override;
    bool IsPanelOpen() const override;

private:
    Ref<Image> defaultIcon;
    Ref<Image> selectedIcon;
    Ref<SceneObject> waitingNote; // says why it can't be opened now
    AssetPath graphPanelIcon, reminderPanelIcon, reusableDecreesPanelIcon, warProductionPanelIcon;

    Ref<NarrativeRecord> record;
    Ref<IRecordPanel> recordPanel;
};
