#include "online/OnlineFixture.h"
#include "online/accounts/AuthManager.h"
#include "online/accounts/LoginHelper.h"
#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/StoreManager.h"
#include "platform/cloud/AwaitTask.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Files.h"
#include "support/FileSizeLimit.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <set>

namespace {

class ProfileTest : public OnlineFixture {
protected:
    static PublicUserData& User() { return UserDataObject::PublicUser(); }
    static void Unlock(const std::string& achievement) {
        Managers::Instance()->StoreManager()->UnlockAchievement(achievement);
    }
};

} // namespace

TEST_F(ProfileTest, AGuestsEveningIsThereTheNextDay) {
    Unlock("LampInTheSound");
    Unlock("LampInTheSound");
    User().SetExperience(300);
    EXPECT_EQ(User().Title(), "Registrar");
    EXPECT_TRUE(UserDataObject::Profile().UnlockedProfileImages().empty()); // those are for accounts
    const std::string name = User().Username();
    Take("phone");
    EXPECT_EQ(User().Username(), name);
    EXPECT_EQ(User().Experience(), 300);
    EXPECT_TRUE(User().IsAchievementUnlocked("LampInTheSound"));
    std::set<std::string> times;
    for (const PublicUserData::RecentActivity& activity : User().RecentActivities())
        times.insert(activity.UpdatedAt);
    EXPECT_EQ(times.size(), 2u); // the achievement and the promotion of the same second
    EXPECT_EQ(requests, 0);
}

TEST_F(ProfileTest, AnAccountHasTheGuestsProgressOnAllDevices) {
    Unlock("LampInTheSound");
    SignUp();
    EXPECT_FALSE(UserDataObject::Profile().IsAnonymous());
    EXPECT_TRUE(UserDataObject::Profile().IsProfileImageUnlocked("profile_sorel"));
    Take("desk");
    EXPECT_EQ(User().Experience(), 0);
    SignIn();
    EXPECT_EQ(User().Experience(), 50);
    EXPECT_TRUE(UserDataObject::Profile().IsAffiliationUnlocked("affiliation_vexla"));
    User().SetExperience(75);
    Settle();
    Take("phone");
    EXPECT_EQ(User().Experience(), 75);
    EXPECT_EQ(requests, 0);
}

// The next start told of a deleted account, and took name, rank and orders with it.
TEST_F(ProfileTest, AnAccountOutlivesTheServersFile) {
    Unlock("LampInTheSound");
    User().SetUsername("Anna");
    SignUp();
    const auto isOrderThere = [] {
        return UserDataObject::Profile().IsProfileImageUnlocked("profile_sorel");
    };
    EXPECT_TRUE(isOrderThere());
    Quit();
    std::filesystem::remove(folder / "server/server.db");
    for (int start = 0; start < 2; ++start) {
        Take("phone");
        EXPECT_EQ(Told(), start == 0 ? std::vector<std::string>{"Signed Out"} : std::vector<std::string>());
        EXPECT_EQ(User().Username(), "Anna");
        EXPECT_EQ(User().Experience(), 50);
        EXPECT_TRUE(isOrderThere());
    }
    SignUp();
    Take("desk");
    SignIn();
    EXPECT_EQ(User().Username(), "Anna");
    EXPECT_TRUE(isOrderThere());
}

// The profile took half a minute to open, on all devices of the account.
TEST_F(ProfileTest, NoNameFromTheServerIsLongerThanTheGamesOwn) {
    CloudDevice::Write({{"publicUserData", {{"username", std::string(900'000, 'W')}, {"experience", 40}}}});
    Take("phone");
    EXPECT_LT(User().Username().size(), 50u);
    EXPECT_EQ(User().Experience(), 40);
}

// It was told as a server that can't be reached.
TEST_F(ProfileTest, AFullDiskIsCalledOne) {
    EXPECT_TRUE(RunApart([] {
        const FileSizeLimit fullDisk(500);
        const auto answer = AwaitTask(CloudDevice::SignUp("bert@example.org", "secret"));
        EXPECT_EQ(answer.text, "There is no space left on this device. Free some and try again.");
    }));
    SignUp();
}

// Both are told of, and neither changes what is there.
TEST_F(ProfileTest, ADeletionThatFailsChangesNothing) {
    Unlock("LampInTheSound");
    SignUp();
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Managers::Instance()->AuthManager()->DeleteUser();
    Settle();
    EXPECT_EQ(Told(), std::vector<std::string>{"Delete Orrisk Games Account"});
    EXPECT_EQ(User().Experience(), 50);
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    EXPECT_TRUE(RunApart([this] {
        const FileSizeLimit fullDisk(500);
        Managers::Instance()->AuthManager()->DeleteUser();
        Settle();
        const auto prompt = Panels::Instance()->ConfirmationPanel()->CurrentPanelData();
        ASSERT_TRUE(prompt);
        EXPECT_NE(prompt->subtitleData.find("There is no space left on this device."), std::string::npos);
    }));
    Managers::Instance()->AuthManager()->DeleteUser();
    Settle();
    EXPECT_EQ(Told(), std::vector<std::string>{"Signed Out"});
    EXPECT_TRUE(CloudDevice::IsGuest());
    EXPECT_EQ(User().Experience(), 0);
}

// The guest's page promises that nothing is lost.
TEST_F(ProfileTest, WhatTheStoryUnlocksForAGuestWaitsForHisAccount) {
    const auto unlock = [](const std::string& picture, const std::string& affiliation) {
        const Ref<CloudDocumentManager> documents = Managers::Instance()->CloudDocumentManager();
        documents->UnlockProfilePicture(picture);
        documents->UnlockAffiliation(affiliation);
        EXPECT_FALSE(UserDataObject::Profile().IsProfileImageUnlocked(picture));
        UserDataObject::DeletePersonalData(); // leaves what is unlocked
    };
    const auto areThere = [](const std::string& picture, const std::string& affiliation) {
        const ProfileData& profile = UserDataObject::Profile();
        return profile.IsProfileImageUnlocked(picture) && profile.IsAffiliationUnlocked(affiliation);
    };
    unlock("profile_vey", "affiliation_railway");
    Take("phone");
    SignUp();
    EXPECT_TRUE(areThere("profile_vey", "affiliation_railway"));
    Take("desk");
    unlock("profile_sorel", "affiliation_vexla");
    SignIn();
    for (const std::string device : {"desk", "phone"}) {
        Take(device);
        EXPECT_TRUE(areThere("profile_vey", "affiliation_railway")) << device;
        EXPECT_TRUE(areThere("profile_sorel", "affiliation_vexla")) << device;
        EXPECT_TRUE(UserDataObject::Profile().WaitingForAccount().empty()) << device;
    }
}

// Logs are sent in by players, and events leave the device.
TEST_F(ProfileTest, NoLogHoldsASecret) {
    const Ref<AuthManager> auth = Managers::Instance()->AuthManager();
    SignUp();
    CloudDevice::SignInAgain("anna@example.org", "wrong-password");
    auth->SignInWithEmail("nobody@example.org", "wrong-password");
    auth->SendPasswordResetMail("anna@example.org");
    auth->UpdateEmailAddress("anna");
    Settle();
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    auth->SignInWithEmail("anna@example.org", "secret");
    Settle();
    UnsteadyServer::line = UnsteadyServer::Line::Good;

    std::string device;
    Files::Read(folder / "phone/Cloud/device.json", device);
    const std::string session = nlohmann::json::parse(device)["session"];
    ASSERT_FALSE(session.empty());
    auth->DeleteUser();
    Settle();

    std::string told;
    for (const ConsoleMessage& message : record->Messages())
        told += message.text + message.trace;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.Path()))
        if (entry.path().extension() == ".log") {
            std::string log;
            Files::Read(entry.path().string(), log);
            told += log;
        }
    for (const std::string& secret :
         {std::string("example.org"), std::string("secret"), std::string("wrong-"), session})
        EXPECT_EQ(told.find(secret), std::string::npos) << secret;
}

TEST_F(ProfileTest, WhatChangesWhilePausedIsWrittenAtTheEnd) {
    FrameLoop::NotifyFocus(false);
    User().SetExperience(30);
    Take("phone");
    EXPECT_EQ(User().Experience(), 30);
}

TEST_F(ProfileTest, LevelsEndWhereTheTableSays) {
    const std::vector<RemoteConfigData::LevelConfig>& levels = RemoteConfigData::Levels();
    for (const RemoteConfigData::LevelConfig& level : levels) {
        User().SetExperience(level.requiredExperience - 1);
        EXPECT_EQ(User().Level(), level.level);
    }
    // The best players stay on top.
    User().SetExperience(1'000'000);
    EXPECT_EQ(User().Experience(), RemoteConfigData::Profiles().maxExperience);
    EXPECT_EQ(User().Level(), levels.back().level);
}

TEST_F(ProfileTest, NamesAreCheckedBeforeTheyAreTaken) {
    const std::pair<std::string, std::string> cases[] = {
        {"", "Profile name cannot be empty."},
        {"a", "Profile name is too short."},
        {std::string(33, 'a'), "Profile name is too long."},
        {"two words", "Use alphabets and numerals only."},
        {"Teodor7", ""},
    };
    std::string message;
    for (const auto& [name, expected] : cases) {
        EXPECT_EQ(PublicUserData::IsUsernameInvalid(name, message), !expected.empty());
        EXPECT_EQ(message, expected);
    }
    EXPECT_TRUE(PublicUserData::IsUsernameBanned("TheVelMarchKing", message));
    EXPECT_FALSE(PublicUserData::IsUsernameBanned("Teodor", message));

    for (const char* email : {"anna@example.org", "a.b+c@d-e.co", "o'brien@example.org"})
        EXPECT_TRUE(LoginHelper::IsEmailInputValid(email)) << email;
    for (const char* email :
         {"", "anna", "anna@", "@example.org", "a@b.c", "a b@c.de", "änna@example.org", "a@b@c.de"})
        EXPECT_FALSE(LoginHelper::IsEmailInputValid(email)) << email;
    EXPECT_TRUE(LoginHelper::IsPasswordInputValid("sécret"));
    EXPECT_FALSE(LoginHelper::IsPasswordInputValid("sécre"));
}
