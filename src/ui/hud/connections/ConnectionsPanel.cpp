#include "ui/hud/connections/ConnectionsPanel.h"

#include "core/GameManager.h"
#include "flow/AtStoryFragmentEnd.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CompositionData.h"
#include "narrative/records/people/CompositionPageData.h"
#include "narrative/records/people/ConnectionData.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/RightPanelCategoryToggle.h"
#include "ui/hud/connections/TemplateConnectionCategoryToggle.h"
#include "ui/hud/connections/TemplateConnectionsPage.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/hud/parts/PageStrip.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<ConnectionsPanel> registration;
static const PanelClass<ConnectionsPanel> slot;

void ConnectionsPanel::Describe(Description<ConnectionsPanel>& description) {
    using Self = ConnectionsPanel;
    description.Inherits<SidePanel>()
        .Fields<&Self::pagesContainer, &Self::templateConnectionsPage, &Self::categoryToggleHolder,
                &Self::templateCategoryToggle>();
}

void ConnectionsPanel::OnCreated() {
    SidePanel::OnCreated();
    constexpr TextMeaning orNobody = Means::RecordOrNone("Connection");
    constexpr TextMeaning connectionsPage = Means::Record("AdvisorsPage FactionsPage CompositionPage");
    FunctionRegistry::Register(this, "AssignConnection", &ConnectionsPanel::AssignConnection,
                               {connectionsPage, Means::Record("ConnectionPosition"), orNobody});
    FunctionRegistry::Register(this, "AssignComposition", &ConnectionsPanel::AssignComposition,
                               {Means::Record("CompositionPage"), Means::Record("Composition")});
    FunctionRegistry::Register(this, "IsConnectionAssigned", &ConnectionsPanel::IsConnectionAssigned,
                               {connectionsPage, Means::Record("ConnectionPosition"), orNobody});
}

void ConnectionsPanel::Setup() {
    Panels::Instance()->NotificationPanel()->onIsConnectionPositionNotificationActiveChange.Add(
        this, &ConnectionsPanel::OnConnectionPositionIsNotificationActiveChange);
    pages = ConnectionsPage::OfCurrentStory();
    if (IsShowing())
        SetupPages();
    SetCategoryToggleNotificationState();
}

// --- the pages

void ConnectionsPanel::OnShown() {
    SetupPages();
    SetCategoryToggleNotificationState();
}

void ConnectionsPanel::Hide() {
    if (IsShowing())
        ForgetNewsOfCurrentPage();
    SidePanel::Hide();
}

void ConnectionsPanel::OnCloseButtonClick() {
    ForgetNewsOfCurrentPage();
    SidePanel::OnCloseButtonClick();
}

void ConnectionsPanel::SetupPages() {
    SContentCreator::RemoveAllInstances(*categoryToggleHolder, instantiatedCategoryToggles, true);
    SContentCreator::RemoveAllInstances(pagesContainer->Object(), instantiatedConnectionsPages);
    for (const ConnectionsPage& page : pages) {
        const int index = static_cast<int>(instantiatedCategoryToggles.size());
        SContentCreator::GetInstance(*templateCategoryToggle, *categoryToggleHolder,
                                     instantiatedCategoryToggles)
            .Setup(index, page);
        SContentCreator::GetInstance(*templateConnectionsPage, pagesContainer->Object(),
                                     instantiatedConnectionsPages);
    }
    if (pages.empty())
        return;
    currentCategoryIndex = std::clamp(currentCategoryIndex, 0, static_cast<int>(pages.size()) - 1);
    pagesContainer->PlacePages(currentCategoryIndex);
    instantiatedCategoryToggles[static_cast<std::size_t>(currentCategoryIndex)]->SetToggleState(true);
    SetupCurrentPage();
}

void ConnectionsPanel::OnCategoryChanged(int index) {
    if (GameManager::Instance()->IsLoading() || index == currentCategoryIndex)
        return;
    ForgetNewsOfCurrentPage();
    currentCategoryIndex = index;
    SetupCurrentPage();
    pagesContainer->GoTo(index);
}

// With those who hold its posts now.
void ConnectionsPanel::SetupCurrentPage() {
    const auto index = static_cast<std::size_t>(currentCategoryIndex);
    if (IsShowing() && index < pages.size())
        instantiatedConnectionsPages[index]->Setup(pages[index]);
}

void ConnectionsPanel::GoToConnectionsPage(const std::string& categoryName) {
    const auto hasName = [&categoryName](const ConnectionsPage& page) { return page.name == categoryName; };
    const auto page = std::find_if(pages.begin(), pages.end(), hasName);
    if (page == pages.end()) {
        Log::Error("Cant find category with name: " + categoryName);
        return;
    }
    const auto index = page - pages.begin();
    if (IsShowing())
        instantiatedCategoryToggles[static_cast<std::size_t>(index)]->SetToggleState(true);
    else
        currentCategoryIndex = static_cast<int>(index);
    Show();
}

// --- what is new

void ConnectionsPanel::ForgetNewsOfCurrentPage() {
    const auto index = static_cast<std::size_t>(currentCategoryIndex);
    if (index < pages.size())
        pages[index].ForgetNews();
    SetCategoryToggleNotificationState();
}

void ConnectionsPanel::SetCategoryToggleNotificationState() {
    bool isAnythingNew = false;
    for (std::size_t i = 0; i < pages.size(); ++i) {
        const bool isNew = pages[i].IsAnythingNew();
        isAnythingNew = isAnythingNew || isNew;
        if (i < instantiatedCategoryToggles.size())
            instantiatedCategoryToggles[i]->GetRightPanelCategoryToggle()->SetNotificationState(isNew);
    }
    if (const Ref<::NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetNotificationState(NavigationToggleType::Connections, isAnythingNew);
}

void ConnectionsPanel::OnConnectionPositionIsNotificationActiveChange(Ref<ConnectionPositionData>, bool) {
    SetCategoryToggleNotificationState();
}

// --- script functions

void ConnectionsPanel::AssignConnection(const std::string& pageName, const std::string& positionName,
                                        const std::string& connectionName) {
    const Ref<ConnectionPositionData> position =
        ArticyDataManager::Find<ConnectionPositionData>(positionName);
    if (!position) {
        Log::Error("Cant find connection position with name: " + positionName);
        return;
    }
    if (!connectionName.empty() && !ArticyDataManager::Find<ConnectionData>(connectionName)) {
        Log::Error("Cant find connection with name: " + connectionName);
        return;
    }
    if (position->AssignedConnection() == connectionName)
        return;
    const std::optional<ConnectionsPage> page = ConnectionsPage::Find(pageName);
    if (!page) {
        Log::Error("Cant find page with page name: " + pageName);
        return;
    }
    position->SetAssignedConnection(connectionName);
    if (const Ref<ConnectionsPanel> panel = Panels::Instance()->ConnectionsPanel())
        AtStoryFragmentEnd(panel.Get(), &ConnectionsPanel::AnnounceAssignment, position, page->name);
}

void ConnectionsPanel::AnnounceAssignment(const Ref<ConnectionPositionData>& position,
                                          const std::string& pageTitle) {
    const Ref<Panels> panels = Panels::Instance();
    position->SetIsNotificationActive(true);
    panels->NotificationPanel()->onIsConnectionPositionNotificationActiveChange.Raise(position, true);
    panels->NotificationPanel()->AddNotificationToQueue(
        {"Connections Updated", pageTitle, panels->GetIconSet().connections,
         [pageTitle] { Panels::Instance()->ConnectionsPanel()->GoToConnectionsPage(pageTitle); }});
    SetupCurrentPage();
}

void ConnectionsPanel::AssignComposition(const std::string& pageName, const std::string& compositionName) {
    AtStoryFragmentEnd(this, &ConnectionsPanel::ShowComposition, pageName, compositionName);
}

void ConnectionsPanel::ShowComposition(const std::string& pageName, const std::string& compositionName) {
    const Ref<CompositionData> composition = ArticyDataManager::Find<CompositionData>(compositionName);
    if (!composition) {
        Log::Error("Cant find composition with name: " + compositionName);
        return;
    }
    const Ref<CompositionPageData> page = ArticyDataManager::Find<CompositionPageData>(pageName);
    if (!page) {
        Log::Error("Cant find page for with name: " + pageName);
        return;
    }
    page->SetCurrentComposition(composition->nameInDatabase);
    SetupCurrentPage();
}

bool ConnectionsPanel::IsConnectionAssigned(const std::string& pageName, const std::string& positionName,
                                            const std::string& connectionName) {
    if (!ConnectionsPage::Find(pageName)) {
        Log::Error("Cant find page with page name: " + pageName);
        return false;
    }
    const Ref<ConnectionPositionData> position =
        ArticyDataManager::Find<ConnectionPositionData>(positionName);
    return position && position->AssignedConnection() == connectionName;
}
