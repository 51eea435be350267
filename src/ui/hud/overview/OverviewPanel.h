#pragma once

#include "narrative/records/PanelTypes.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/SidePanel.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <string>
#include <vector>

class RightPanelCategoryToggle;
class RightPanelSubCategoryToggle;
class TemplateOverviewEntry;
class Text;

// What is law, and what is the matter: the policies in force and the situations that the country is in, area
// by area, with one of them open below the list.
class OverviewPanel : public SidePanel,
                      public IRefreshablePanel,
                      public IPanelWithHyperlinks,
                      public IToggledPanel {
public:
    enum class OverviewType { Policy = 0, Situation = 1 };

    static void Describe(Description<OverviewPanel>& description);

    // Opens on that entry, or the first.
    void GoToOverviewPage(OverviewCategoryType category, OverviewType type, const std::string& entry = "");
    // Called by the row that is chosen.
    void SetOverviewEntryDetailsText(const std::string& title, const std::string& description);

    void Setup();
    RefreshStep StepOfRefresh() const override { return RefreshStep::Overview; }
    void Refresh() override { Setup(); }
    NavigationToggleType GetNavigationToggleType() const override { return NavigationToggleType::Overview; }

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    std::vector<RightPanelCategoryToggle*> CategoryToggles() const;
    std::vector<RightPanelSubCategoryToggle*> TypeToggles() const;
    void OnCategoryChanged(OverviewCategoryType category);
    void OnSubCategoryChanged(OverviewType type);

    void ShowEntries();
    void AddPolicies();
    void AddSituations();
    TemplateOverviewEntry& EntryToOpen() const;
    TemplateOverviewEntry& AddEntry(const std::string& nameInDatabase);
    void SetCategoryToggleNotificationState();

    Ref<TemplateOverviewEntry> templateOverviewEntry;
    Ref<SceneObject> overviewEntryContainer;
    Ref<SceneObject> emptyText;
    Ref<SceneObject> entryDetails;
    Ref<SceneObject> telegramHead;
    Ref<Text> entryTitle;
    Ref<Text> entryDescription;

    std::vector<Ref<TemplateOverviewEntry>> instantiatedOverviewEntries;
    OverviewCategoryType currentOverviewCategory = OverviewCategoryType::Military;
    OverviewType currentOverviewType = OverviewType::Policy;
    bool areEntriesRead = false; // only once somebody looks at them
    bool isOnItsWay = false;
    std::string wantedEntry;
};
