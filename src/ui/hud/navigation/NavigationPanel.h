#pragma once

#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/EdgePanel.h"
#include "ui/hud/navigation/NavigationToggleType.h"

#include <string>
#include <vector>

class IRecordPanel;
class NarrativeRecord;
class NavigationToggle;
class NewspaperNotificationIcon;
class TemplatePanelToggle;
struct RecordKind;

// The bar at the left of the map, with the toggles that open panels.
//
// A panel of the scene has its toggle by being an IToggledPanel or an IRecordPanel.
class NavigationPanel : public EdgePanel, public IRefreshablePanel {
public:
    static void Describe(Description<NavigationPanel>& description);

    // Brings the toggles for the story's records up to date.
    void Setup();
    HUDPlace PlaceInHUD() const override { return HUDPlace::Navigation; }
    RefreshStep StepOfRefresh() const override { return RefreshStep::Navigation; }
    void Refresh() override { Setup(); }

    // The war takes its place while it is fought.
    void SetLeftContainerState(bool isShown);
    // Opens or closes the panel.
    void SetToggleState(NavigationToggleType type, bool isOn);
    // Decrees and war production, which must wait while a story fragment is played.
    void SetLeftNavigationToggleStates(bool areUsable);

    void SetNotificationState(NavigationToggleType type, bool isNew);
    void SetReusableDecreesToggleNotificationState(bool isNew);
    void SetNewsCount(int count);

    // Where it stands while it shows: the menu of all panels hides it just before they open.
    float RightEdge() const override;

    // None where the scene lacks the panel.
    Ref<NavigationToggle> GetToggle(NavigationToggleType type) const;
    const std::vector<Ref<TemplatePanelToggle>>& GetInstantiatedPanelToggles() const { return panelToggles; }

protected:
    void OnCreated() override;
    void Slide(bool isIn, const AnimationSettings& settings) override;

private:
    // A record that can be opened now.
    struct Entry {
        Ref<NarrativeRecord> record;
        std::string title;
        Ref<IRecordPanel> panel;
    };

    void FindPanels();
    std::vector<Entry> FindEntries() const;
    template <typename Record, typename Properties>
    void AddEntries(std::vector<Entry>& entries, const std::vector<Ref<Record>>& records,
                    Properties Record::*properties, std::size_t atMost) const;
    void AddPanelToggle(const Entry& entry);

    Ref<SceneObject> leftContainer;
    Ref<TemplatePanelToggle> templatePanelToggle;
    Ref<NewspaperNotificationIcon> newsCount;

    std::vector<Ref<NavigationToggle>> fixedToggles;
    std::vector<Ref<TemplatePanelToggle>> panelToggles;
    std::vector<Ref<IRecordPanel>> recordPanels;
    bool hasFoundPanels = false;
    bool areLeftTogglesUsable = true;
    bool hasNewDecrees = false;
};
