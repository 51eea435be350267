#include "ui/hud/overview/OverviewPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/PolicyData.h"
#include "narrative/records/reading/SituationData.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/RightPanelCategoryToggle.h"
#include "ui/hud/RightPanelSubCategoryToggle.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/hud/overview/TemplateOverviewEntry.h"
#include "ui/hud/parts/Novelty.h"

#include <algorithm>

static const ComponentClass<OverviewPanel> registration;
static const PanelClass<OverviewPanel> slot;

namespace {

// The enabled ones of an area, in the order of the story.
template <typename Record>
std::vector<Ref<Record>> InArea(std::vector<Ref<Record>> records, OverviewCategoryType category) {
    std::erase_if(records, [category](const Ref<Record>& record) {
        return !record->IsEnabled() || record->overviewCategoryProperties.overviewCategory != category;
    });
    return records;
}

template <typename Record>
bool IsAnythingNewIn(const std::vector<Ref<Record>>& records, OverviewCategoryType category) {
    return IsAnythingNew(records, [category](const Record& record) {
        return record.overviewCategoryProperties.overviewCategory == category;
    });
}

// Calls the panel with a tab's place once that tab is chosen.
template <typename Tabs, typename Choose>
void HearTabs(Component* panel, const Tabs& tabs, const Choose& choose) {
    int place = 0;
    for (const auto* tab : tabs) {
        tab->GetToggle()->onValueChanged.Add(panel, [place, choose](bool isOn) {
            if (isOn)
                choose(place);
        });
        ++place;
    }
}

} // namespace

void OverviewPanel::Describe(Description<OverviewPanel>& description) {
    using Self = OverviewPanel;
    description.Inherits<SidePanel>()
        .Fields<&Self::templateOverviewEntry, &Self::overviewEntryContainer, &Self::emptyText,
                &Self::entryDetails, &Self::telegramHead, &Self::entryTitle, &Self::entryDescription>();
}

void OverviewPanel::OnCreated() {
    SidePanel::OnCreated();
    HearTabs(this, CategoryToggles(),
             [this](int place) { OnCategoryChanged(static_cast<OverviewCategoryType>(place)); });
    HearTabs(this, TypeToggles(),
             [this](int place) { OnSubCategoryChanged(static_cast<OverviewType>(place)); });
}

std::vector<RightPanelCategoryToggle*> OverviewPanel::CategoryToggles() const {
    return Object().GetInChildren<RightPanelCategoryToggle>();
}
std::vector<RightPanelSubCategoryToggle*> OverviewPanel::TypeToggles() const {
    return Object().GetInChildren<RightPanelSubCategoryToggle>();
}

void OverviewPanel::Setup() {
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel()) {
        notifications->onIsPolicyNotificationActiveChange.Add(
            this, &OverviewPanel::SetCategoryToggleNotificationState);
        notifications->onIsSituationNotificationActiveChange.Add(
            this, &OverviewPanel::SetCategoryToggleNotificationState);
    }
    CategoryToggles().front()->GetToggle()->SetValue(true);
    TypeToggles().front()->GetToggle()->SetValue(true);
    ShowEntries();
}

void OverviewPanel::OnShown() {
    if (!areEntriesRead)
        ShowEntries();
}

void OverviewPanel::GoToOverviewPage(OverviewCategoryType category, OverviewType type,
                                     const std::string& entry) {
    wantedEntry = entry;
    isOnItsWay = true; // what is passed isn't seen
    CategoryToggles().at(static_cast<std::size_t>(category))->GetToggle()->SetValue(true);
    TypeToggles()[static_cast<std::size_t>(type)]->GetToggle()->SetValue(true);
    isOnItsWay = false;
    ShowEntries();
    Show();
    wantedEntry.clear();
}

void OverviewPanel::OnCategoryChanged(OverviewCategoryType category) {
    currentOverviewCategory = category;
    const Ref<Toggle> policies = TypeToggles().front()->GetToggle();
    if (policies->Value())
        ShowEntries();
    else
        policies->SetValue(true);
}

void OverviewPanel::OnSubCategoryChanged(OverviewType type) {
    currentOverviewType = type;
    ShowEntries();
}

// --- the list

void OverviewPanel::ShowEntries() {
    if (isOnItsWay)
        return;
    areEntriesRead = IsShowing();
    if (areEntriesRead) {
        for (const Ref<TemplateOverviewEntry>& entry : instantiatedOverviewEntries)
            entry->Object().Destroy();
        instantiatedOverviewEntries.clear();
        if (currentOverviewType == OverviewType::Policy)
            AddPolicies();
        else
            AddSituations();
        const bool isEmpty = instantiatedOverviewEntries.empty();
        emptyText->SetActive(isEmpty);
        entryDetails->SetActive(!isEmpty);
        telegramHead->SetActive(currentOverviewType == OverviewType::Situation);
        overviewEntryContainer->GetInParents<ScrollView>()->SetVerticalPosition(1.0f);
        if (!isEmpty)
            EntryToOpen().GetToggle()->SetValue(true);
    }
    SetCategoryToggleNotificationState();
}

TemplateOverviewEntry& OverviewPanel::EntryToOpen() const {
    const auto wanted = std::ranges::find_if(instantiatedOverviewEntries, [this](const auto& entry) {
        return entry->Object().Name() == wantedEntry;
    });
    return wanted == instantiatedOverviewEntries.end() ? *instantiatedOverviewEntries.front() : **wanted;
}

void OverviewPanel::AddPolicies() {
    int paragraph = 0;
    for (const auto& policy : InArea(ArticyDataManager::PoliciesData(), currentOverviewCategory))
        AddEntry(policy->nameInDatabase).Setup(policy, ++paragraph);
}

void OverviewPanel::AddSituations() {
    auto situations = InArea(ArticyDataManager::SituationsData(), currentOverviewCategory);
    std::stable_sort(situations.begin(), situations.end(), [](const auto& one, const auto& other) {
        return one->situationProperties.situationSeverity > other->situationProperties.situationSeverity;
    });
    for (const Ref<SituationData>& situation : situations)
        AddEntry(situation->nameInDatabase).Setup(situation);
}

TemplateOverviewEntry& OverviewPanel::AddEntry(const std::string& nameInDatabase) {
    SceneObject& row = templateOverviewEntry->Object().Copy(overviewEntryContainer.Get());
    row.SetName(nameInDatabase);
    row.SetActive(true);
    TemplateOverviewEntry& entry = *row.Get<TemplateOverviewEntry>();
    instantiatedOverviewEntries.push_back(&entry);
    return entry;
}

void OverviewPanel::SetOverviewEntryDetailsText(const std::string& title, const std::string& description) {
    entryTitle->SetText(StringExtensions::ToVariableFormatted(title));
    StoryText::ShowPage(entryDescription, description);
}

void OverviewPanel::SetCategoryToggleNotificationState() {
    const auto& policies = ArticyDataManager::PoliciesData();
    const auto& situations = ArticyDataManager::SituationsData();
    bool isAnyNew = false;
    int place = 0;
    for (RightPanelCategoryToggle* tab : CategoryToggles()) {
        const auto category = static_cast<OverviewCategoryType>(place++);
        const bool isNew = IsAnythingNewIn(policies, category) || IsAnythingNewIn(situations, category);
        tab->SetNotificationState(isNew);
        isAnyNew |= isNew;
    }
    TypeToggles()[0]->SetNotificationState(IsAnythingNewIn(policies, currentOverviewCategory));
    TypeToggles()[1]->SetNotificationState(IsAnythingNewIn(situations, currentOverviewCategory));
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetNotificationState(NavigationToggleType::Overview, isAnyNew);
}
