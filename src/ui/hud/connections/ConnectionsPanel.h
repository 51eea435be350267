#pragma once

#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/SidePanel.h"
#include "ui/hud/connections/ConnectionsPage.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <string>
#include <vector>

class ConnectionPositionData;
class PageStrip;
class TemplateConnectionCategoryToggle;
class TemplateConnectionsPage;

// Who holds which post: the cabinet, the factions and those who speak for them, the make-up of the Assembly.
//
// Its pages are made when it opens. A post counts as new until the player leaves its page or closes the panel
// on it.
class ConnectionsPanel : public SidePanel, public IToggledPanel, public IRefreshablePanel {
public:
    static void Describe(Description<ConnectionsPanel>& description);

    void Setup();
    void Hide() override;
    void OnCloseButtonClick() override;
    NavigationToggleType GetNavigationToggleType() const override {
        return NavigationToggleType::Connections;
    }
    RefreshStep StepOfRefresh() const override { return RefreshStep::Connections; }
    void Refresh() override { Setup(); }

    void OnCategoryChanged(int index); // by the tabs
    // Opens the panel on the page of that name.
    void GoToConnectionsPage(const std::string& categoryName);

    // --- script functions

    // At once; the player hears of it when the story goes on. No connection leaves the post vacant.
    static void AssignConnection(const std::string& pageName, const std::string& positionName,
                                 const std::string& connectionName);
    // When the story goes on.
    void AssignComposition(const std::string& pageName, const std::string& compositionName);
    static bool IsConnectionAssigned(const std::string& pageName, const std::string& positionName,
                                     const std::string& connectionName);

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    void SetupPages();
    void SetupCurrentPage();
    void ForgetNewsOfCurrentPage();
    void SetCategoryToggleNotificationState();
    void OnConnectionPositionIsNotificationActiveChange(Ref<ConnectionPositionData> position, bool isActive);
    void AnnounceAssignment(const Ref<ConnectionPositionData>& position, const std::string& pageTitle);
    void ShowComposition(const std::string& pageName, const std::string& compositionName);

    Ref<PageStrip> pagesContainer;
    Ref<TemplateConnectionsPage> templateConnectionsPage;
    Ref<SceneObject> categoryToggleHolder;
    Ref<TemplateConnectionCategoryToggle> templateCategoryToggle;

    std::vector<ConnectionsPage> pages;
    std::vector<Ref<TemplateConnectionCategoryToggle>> instantiatedCategoryToggles;
    std::vector<Ref<TemplateConnectionsPage>> instantiatedConnectionsPages;
    int currentCategoryIndex = 0;
};
