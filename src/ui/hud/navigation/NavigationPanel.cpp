#include "ui/hud/navigation/NavigationPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/hud/ReminderPanelData.h"
#include "narrative/records/hud/WarProductionPanelData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/navigation/IToggledPanel.h"
#include "ui/hud/navigation/NavigationToggle.h"
#include "ui/hud/navigation/TemplatePanelToggle.h"
#include "ui/hud/parts/NewspaperNotificationIcon.h"

#include <algorithm>
#include <cstdint>

static const ComponentClass<NavigationPanel> registration;
static const PanelClass<NavigationPanel> slot;

namespace {

constexpr std::size_t all = SIZE_MAX;

bool WaitsForStory(const TemplatePanelToggle& toggle) {
    return toggle.IsReusableDecreesPanelToggle() || toggle.IsWarProductionPanelToggle();
}

} // namespace

void NavigationPanel::Describe(Description<NavigationPanel>& description) {
    description.Inherits<EdgePanel>()
        .Fields<&NavigationPanel::leftContainer, &NavigationPanel::templatePanelToggle,
                &NavigationPanel::newsCount>();
}

void NavigationPanel::OnCreated() {
    EdgePanel::OnCreated();
    for (NavigationToggle* toggle : Object().GetInChildren<NavigationToggle>())
        fixedToggles.push_back(toggle);
}

float NavigationPanel::RightEdge() const {
    const float slidAway = Rect().ParentRect()->WorldArea().low.x - Rect().WorldArea().low.x;
    float edge = 0.0f;
    if (leftContainer->IsActive())
        for (SceneObject* toggle : leftContainer->Children())
            if (toggle->IsActive())
                edge = std::max(edge, RectTransform::Of(*toggle).WorldArea().high.x + slidAway);
    return edge;
}

void NavigationPanel::Slide(bool isIn, const AnimationSettings& settings) {
    Tween::SlideX(&Rect(), isIn && leftContainer->IsActive() ? 0.0f : -Rect().Width(), settings);
}

// --- which toggles there are

void NavigationPanel::Setup() {
    if (!hasFoundPanels)
        FindPanels();
    const std::vector<Entry> entries = FindEntries();
    const bool isUnchanged = std::equal(
        entries.begin(), entries.end(), panelToggles.begin(), panelToggles.end(),
        [](const Entry& entry, const auto& toggle) { return toggle->GetRecord() == entry.record; });
    if (!isUnchanged) {
        for (const Ref<TemplatePanelToggle>& toggle : panelToggles)
            toggle->Object().Destroy();
        panelToggles.clear();
        for (const Entry& entry : entries)
            AddPanelToggle(entry);
    }
    for (std::size_t i = 0; i < entries.size(); ++i)
        panelToggles[i]->SetTitle(entries[i].title);
    LeaveOutOfNavigation();
}

void NavigationPanel::FindPanels() {
    hasFoundPanels = true;
    std::vector<Ref<IUIPanel>> panels(fixedToggles.size());
    for (Component* component : Scenes::FindAll<Component>()) {
        const Ref<Component> candidate(component);
        if (const Ref<IRecordPanel> panel = RefCast<IRecordPanel>(candidate))
            recordPanels.push_back(panel);
        if (const Ref<IToggledPanel> panel = RefCast<IToggledPanel>(candidate))
            for (std::size_t i = 0; i < fixedToggles.size(); ++i)
                if (fixedToggles[i]->GetNavigationToggleType() == panel->GetNavigationToggleType())
                    panels[i] = RefCast<IUIPanel>(candidate);
    }
    for (std::size_t i = 0; i < fixedToggles.size(); ++i)
        fixedToggles[i]->Setup(panels[i]);
}

std::vector<NavigationPanel::Entry> NavigationPanel::FindEntries() const {
    std::vector<Entry> entries;
    AddEntries(entries, ArticyDataManager::GraphPanelData(), &GraphPanelData::graphPanelProperties, all);
    AddEntries(entries, ArticyDataManager::ReminderPanelData(), &ReminderPanelData::reminderPanelProperties,
               all);
    AddEntries(entries, ArticyDataManager::ReusableDecreesPanelData(),
               &ReusableDecreesPanelData::reusableDecreesPanelProperties, 1);
    AddEntries(entries, ArticyDataManager::WarProductionPanelData(),
               &WarProductionPanelData::warProductionPanelProperties, 1);
    return entries;
}

template <typename Record, typename Properties>
void NavigationPanel::AddEntries(std::vector<Entry>& entries, const std::vector<Ref<Record>>& records,
                                 Properties Record::*properties, std::size_t atMost) const {
    const auto panel = std::find_if(recordPanels.begin(), recordPanels.end(), [](const auto& candidate) {
        return &candidate->KindOfRecords() == &Record::kind;
    });
    if (panel == recordPanels.end())
        return;
    for (std::size_t i = 0; i < std::min(records.size(), atMost); ++i) {
        const Properties& read = *records[i].*properties;
        if (ArticyLuaHelper::IsTrue(read.panelCondition))
            entries.push_back({records[i], read.title, *panel});
    }
}

void NavigationPanel::AddPanelToggle(const Entry& entry) {
    SceneObject& object = templatePanelToggle->Object().Copy(leftContainer.Get());
    object.SetName(entry.record->nameInDatabase);
    object.SetActive(true);
    const Ref<TemplatePanelToggle> toggle(object.Get<TemplatePanelToggle>());
    panelToggles.push_back(toggle);
    toggle->Setup(entry.record, entry.panel);
    if (WaitsForStory(*toggle))
        toggle->SetInteractableState(areLeftTogglesUsable);
    if (toggle->IsReusableDecreesPanelToggle())
        toggle->SetNotificationState(hasNewDecrees);
}

// --- how they stand

void NavigationPanel::SetLeftContainerState(bool isShown) {
    leftContainer->SetActive(isShown);
    Slide(IsShowing(), {});
}

Ref<NavigationToggle> NavigationPanel::GetToggle(NavigationToggleType type) const {
    for (const Ref<NavigationToggle>& toggle : fixedToggles)
        if (toggle->GetNavigationToggleType() == type && toggle->Object().IsActive())
            return toggle;
    return nullptr;
}

void NavigationPanel::SetToggleState(NavigationToggleType type, bool isOn) {
    if (const Ref<NavigationToggle> toggle = GetToggle(type))
        toggle->SetToggleState(isOn);
}

void NavigationPanel::SetLeftNavigationToggleStates(bool areUsable) {
    areLeftTogglesUsable = areUsable;
    for (const Ref<TemplatePanelToggle>& toggle : panelToggles)
        if (WaitsForStory(*toggle))
            toggle->SetInteractableState(areUsable);
}

void NavigationPanel::SetNotificationState(NavigationToggleType type, bool isNew) {
    if (const Ref<NavigationToggle> toggle = GetToggle(type))
        toggle->SetNotificationState(isNew);
}

void NavigationPanel::SetReusableDecreesToggleNotificationState(bool isNew) {
    hasNewDecrees = isNew;
    for (const Ref<TemplatePanelToggle>& toggle : panelToggles)
        if (toggle->IsReusableDecreesPanelToggle())
            toggle->SetNotificationState(isNew);
}

void NavigationPanel::SetNewsCount(int count) {
    newsCount->Setup(count);
}
