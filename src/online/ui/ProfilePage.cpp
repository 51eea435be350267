#include "online/ui/ProfilePage.h"

#include "online/cloud/UserDataObject.h"
#include "online/services/StoreManager.h"
#include "online/ui/AccountSettings.h"
#include "online/ui/TemplateProfileItem.h"
#include "online/ui/UserInfoWidget.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "util/Platform.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<ProfilePage> registration;

namespace {

std::size_t RecentActivityCount() {
    return Platform::IsMobile() ? 4 : 6;
}

// The latest order comes first, then those to be earned.
std::vector<Ref<AchievementData>> InOrder(std::vector<Ref<AchievementData>> achievements) {
    const auto& unlocked = UserDataObject::PublicUser().UnlockedAchievements();
    const auto age = [&unlocked](const Ref<AchievementData>& achievement) {
        return std::ranges::find(unlocked.rbegin(), unlocked.rend(), achievement->achievementId,
                                 &PublicUserData::Achievement::AchievementId) -
               unlocked.rbegin();
    };
    std::ranges::stable_sort(achievements, {}, age);
    return achievements;
}

} // namespace

void ProfilePage::Describe(Description<ProfilePage>& description) {
    using Self = ProfilePage;
    description
        .Fields<&Self::tabs, &Self::containers, &Self::userInfoWidget, &Self::accountSettings,
                &Self::recentActivityItem, &Self::recentActivityItemsContainer, &Self::noActivityText,
                &Self::achievementCount, &Self::achievementItem, &Self::achievementItemsContainer>()
        .Operations<&Self::OnPageToggleChange>();
}

void ProfilePage::OnSwitchedOn() {
    UserDataObject::PublicUser().OnSetup.Add(this, &ProfilePage::DisplayCurrentPage);
    UserDataObject::PublicUser().OnChange.Add(this, &ProfilePage::DisplayCurrentPage);
}

void ProfilePage::OnSwitchedOff() {
    UserDataObject::PublicUser().OnSetup.Remove(this, &ProfilePage::DisplayCurrentPage);
    UserDataObject::PublicUser().OnChange.Remove(this, &ProfilePage::DisplayCurrentPage);
}

void ProfilePage::OnPageToggleChange() {
    const auto chosen = std::ranges::find_if(tabs, [](const Ref<Toggle>& tab) { return tab->Value(); });
    const auto page = static_cast<Page>(chosen - tabs.begin());
    if (chosen == tabs.end() || page == currentPage)
        return;
    currentPage = page;
    DisplayCurrentPage();
}

void ProfilePage::CyclePages(int by) {
    const int page = std::clamp(static_cast<int>(currentPage) + by, 0, static_cast<int>(tabs.size()) - 1);
    tabs[static_cast<std::size_t>(page)]->SetValue(true);
}

void ProfilePage::SetShowing(bool isWanted) {
    Object().SetActive(isWanted);
    for (const Ref<Toggle>& tab : tabs)
        tab->Object().SetActive(isWanted);
}

void ProfilePage::DisplayCurrentPage() {
    for (std::size_t i = 0; i < containers.size(); ++i)
        containers[i]->SetActive(i == static_cast<std::size_t>(currentPage));
    // On a phone the orders need the room.
    userInfoWidget->Object().SetActive(currentPage != Page::Achievements || !Platform::IsMobile());
    if (currentPage == Page::Overview)
        SetupOverview();
    else if (currentPage == Page::Achievements)
        SetupAchievements();
    else
        accountSettings->Refresh();
}

void ProfilePage::SetupOverview() {
    SContentCreator::RemoveAllInstances(*recentActivityItemsContainer, instantiatedRecentActivity);
    std::vector<PublicUserData::RecentActivity> activities = UserDataObject::PublicUser().RecentActivities();
    std::ranges::stable_sort(activities, std::greater(), [](const PublicUserData::RecentActivity& activity) {
        return ParseNumber<long long>(activity.UpdatedAt).value_or(0);
    });
    noActivityText->SetActive(activities.empty());
    if (activities.empty())
        return;
    for (std::size_t i = 0; i < RecentActivityCount(); ++i) {
        TemplateProfileItem& row = SContentCreator::GetInstance(
            *recentActivityItem, *recentActivityItemsContainer, instantiatedRecentActivity);
        if (i < activities.size())
            row.SetupRecentActivity(activities[i]);
        else
            row.SetupEmpty();
    }
}

void ProfilePage::SetupAchievements() {
    SContentCreator::RemoveAllInstances(*achievementItemsContainer, instantiatedAchievements);
    const PublicUserData& user = UserDataObject::PublicUser();
    for (const Ref<AchievementData>& achievement : InOrder(StoreManager::GetAchievements()))
        if (!achievement->isHidden || user.IsAchievementUnlocked(achievement->achievementId))
            SContentCreator::GetInstance(*achievementItem, *achievementItemsContainer,
                                         instantiatedAchievements)
                .SetupAchievement(achievement);
    achievementCount->SetText("<size=34>" + std::to_string(user.UnlockedAchievements().size()) + "</size>/" +
                              std::to_string(StoreManager::GetAchievements().size()));
}
