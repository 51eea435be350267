#include "core/settings/BuildConfiguration.h"
#include "online/OnlineFixture.h"
#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/ProfileImagesData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/ReviewHelper.h"
#include "online/services/StoreManager.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/device/DesktopStore.h"
#include "platform/device/LocalNotifications.h"
#include "platform/device/StoreReview.h"
#include "platform/graphics/Texture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "util/Platform.h"

namespace {

using Counter = UserAnalyticsData::Counter;

std::vector<std::string> told; // to the system

class TestNotifications : public LocalNotifications {
public:
    void Initialize() override {}
    void Schedule(const Notification& notification) override {
        told.push_back(notification.payload + " " + std::to_string(notification.delay.count()) + " " +
                       notification.title);
    }
    void CancelAll() override { told.clear(); }
    std::string OpeningPayload() override { return "Inactivity7Day"; }
};

class TestStore : public DesktopStore {
public:
    void SetRichPresence(const std::string& text) override { told.push_back(text); }
    void ClearRichPresence() override { told.clear(); }
};

class TestReview : public StoreReview {
public:
    Task<std::string> Request() override { return Tell("request"); }
    Task<std::string> Launch() override { return Tell("launch"); }

private:
    static Task<std::string> Tell(std::string step) {
        told.push_back(std::move(step));
        co_return "";
    }
};

class ServicesTest : public OnlineFixture {
protected:
    void SetUp() override {
        OnlineFixture::SetUp();
        told.clear();
    }
    void TearDown() override {
        LocalNotifications::Use(nullptr);
        DesktopStore::Use(nullptr);
        StoreReview::Use(nullptr);
        Platform::forceEnableMobileBackend = false;
        BuildConfiguration::Instance()->storeType = BuildConfiguration::StoreType::None;
        OnlineFixture::TearDown();
    }
};

} // namespace

TEST_F(ServicesTest, AMinuteOfPlayIsCountedAndPlansTheReminders) {
    LocalNotifications::Use(std::make_unique<TestNotifications>());
    Platform::forceEnableMobileBackend = true;
    const int before = UserAnalyticsData::Get(Counter::TotalPlayTime);
    Wait(62.0);
    EXPECT_NEAR(UserAnalyticsData::Get(Counter::TotalPlayTime) - before, 62, 2);
    EXPECT_EQ(UserAnalyticsData::Get(Counter::InGamePlayTime), 0); // this is the main menu
    EXPECT_EQ(told, (std::vector<std::string>{"Inactivity3Day 72 Your Country Calls!",
                                              "Inactivity7Day 168 Your Country Calls!",
                                              "Inactivity29Day 696 Your Country Calls!"}));
    FrameLoop::NotifyFocus(false);
    EXPECT_EQ(UserAnalyticsData::Get(Counter::PushInactivity7DayClick), 1);
    FrameLoop::NotifyFocus(true);
    EXPECT_TRUE(told.empty());
}

TEST_F(ServicesTest, TheStoreHearsWhatThePlayerDoes) {
    DesktopStore::Use(std::make_unique<TestStore>());
    const Ref<StoreManager> store = Managers::Instance()->StoreManager();
    store->SetRichPresence("Reading", "", "");
    BuildConfiguration::Instance()->storeType = BuildConfiguration::StoreType::Steam;
    store->SetRichPresence("Reading", "", "a letter");
    store->SetRichPresence("Reading", "", "");
    EXPECT_EQ(told, (std::vector<std::string>{"Reading, a letter", "Reading"}));
}

TEST_F(ServicesTest, WhoLikesTheGameIsAskedOnceAndSentOnToTheStore) {
    ReviewHelper::RequestReview();
    EXPECT_FALSE(Panels::Instance()->ConfirmationPanel()->IsShowing()); // nobody would hear the answer
    StoreReview::Use(std::make_unique<TestReview>());
    ReviewHelper::RequestReview();
    EXPECT_TRUE(Panels::Instance()->ConfirmationPanel()->IsShowing());
    EXPECT_FALSE(ReviewHelper::CanRequestReview());
    ReviewHelper::RegisterPositive();
    Settle();
    EXPECT_EQ(told, (std::vector<std::string>{"request", "launch"}));
}

TEST_F(ServicesTest, APictureThatIsGoneGivesWayToTheDefault) {
    UserDataObject::PublicUser().SetProfilePictureId("profile_gone");
    int loaded = 0;
    Managers::Instance()->CloudDocumentManager()->ProfileImages()->LoadProfileImage(
        "profile_gone", [&](const Ref<Texture>& picture) { loaded += picture ? 1 : 100; });
    for (int frame = 0; frame < 2000 && loaded == 0; ++frame)
        Step();
    EXPECT_EQ(loaded, 1);
    EXPECT_EQ(UserDataObject::PublicUser().ProfilePictureId(), "profile_teodor");
}
