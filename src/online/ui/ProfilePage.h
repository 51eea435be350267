#pragma once

#include "platform/scene/Component.h"

#include <vector>

class AccountSettings;
class TemplateProfileItem;
class Text;
class Toggle;
class UserInfoWidget;

// What the personnel file holds behind its three tabs: who the player is and did lately, the orders, and the
// account.
class ProfilePage : public Component {
public:
    enum class Page { Overview = 0, Achievements = 1, Settings = 2 };

    static void Describe(Description<ProfilePage>& description);

    void DisplayCurrentPage();
    // The next tab or the one before.
    void CyclePages(int by);
    // With its tabs, which would lead nowhere without it.
    void SetShowing(bool isWanted);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void OnPageToggleChange();
    void SetupOverview();
    void SetupAchievements();

    std::vector<Ref<Toggle>> tabs; // in the order of Page
    std::vector<Ref<SceneObject>> containers;
    Page currentPage = Page::Overview;
    Ref<UserInfoWidget> userInfoWidget;
    Ref<AccountSettings> accountSettings;

    Ref<TemplateProfileItem> recentActivityItem;
    Ref<SceneObject> recentActivityItemsContainer;
    Ref<SceneObject> noActivityText;
    std::vector<Ref<TemplateProfileItem>> instantiatedRecentActivity;
    Ref<Text> achievementCount;
    Ref<TemplateProfileItem> achievementItem;
    Ref<SceneObject> achievementItemsContainer;
    std::vector<Ref<TemplateProfileItem>> instantiatedAchievements;
};
