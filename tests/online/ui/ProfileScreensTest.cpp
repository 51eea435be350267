#include "core/GameManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "online/accounts/AuthManager.h"
#include "online/accounts/LoginPanel.h"
#include "online/accounts/VerifyEmailPage.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/StoreManager.h"
#include "online/services/UserAnalyticsData.h"
#include "online/ui/ConsentPanel.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "online/ui/WelcomePanel.h"
#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/cloud/AwaitTask.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/net/Http.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Button.h"
#include "platform/ui/RectTransform.h"
#include "support/Pictures.h"
#include "support/TestGame.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/OrriskNewsPanel.h"
#include "util/DateTimeFormats.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <gtest/gtest.h>

namespace {

// As whoever runs the game for many people has it: with mails and Google accounts, and out of reach at times.
class OfficeServer : public UnsteadyServer {
public:
    using UnsteadyServer::UnsteadyServer;
    bool SendsMail() const override { return true; }
    bool IsRemote() const override { return true; }

protected:
    // No address is confirmed yet.
    Task<CloudAnswer<CloudDocument>> Ask(std::string request, CloudDocument values) override {
        const Task<CloudAnswer<CloudDocument>> work = UnsteadyServer::Ask(request, std::move(values));
        CloudAnswer<CloudDocument> answer = co_await work;
        if (answer.IsDone() && request == "configuration")
            answer.value["google"] = "yes";
        if (answer.value.contains("emailVerified"))
            answer.value["emailVerified"] = false;
        co_return answer;
    }
};

class ProfileScreensTest : public testing::Test {
protected:
    ~ProfileScreensTest() override {
        UnsteadyServer::line = UnsteadyServer::Line::Good;
        UnsteadyServer::delay = 0;
        Platform::forceEnableMobileBackend = false;
        AssetFiles::SetRoots({});
        Assets::ReleaseAll();
        Http::OverrideNetwork({});
        Device::OverrideBrowser({});
    }

    void UseSettings(const std::string& attributes) {
        const std::string source = VELMARCH_SOURCE_DIR;
        Files::Replace(folder.Path() + "/settings/Online.xml", "<OnlineSettings " + attributes + "/>");
        AssetFiles::SetRoots({folder.Path(), source + "/assets", source + "/build/art"});
        Assets::ReleaseAll(); // those of the test before
    }
    void UseOffice(UnsteadyServer::Line line = UnsteadyServer::Line::Good) {
        UnsteadyServer::line = line;
        Device::OverrideNetwork(std::nullopt);
        CloudDevice::UseServer(std::make_unique<OfficeServer>(folder.Path() + "/server"));
    }
    void Begin() {
        game.Load("scenes/Main Menu.xml");
        game.Expect("New Game");
        game.Wait(1.5);
    }
    static void UsePhoneWithLargeLetters() {
        Platform::forceEnableMobileBackend = true;
        LocalPlayerSettings::SetFloat("FontSize", 1.5f);
        LocalPlayerSettings::SetInt("FontTypeIndex", 2);
        LocalPlayerSettings::SetFloat("UIScaleValue", 10.0f);
    }
    static ProfileHUDPanel& Card() { return *Panels::Instance()->ProfileHUDPanel(); }

    TemporaryFolder folder;
    TestGame game;
};

} // namespace

// A panel asked for the server before its address was known: the device's own took its place, which knows no
// session of elsewhere, and every start signed the player out.
TEST_F(ProfileScreensTest, WhoIsSignedInElsewhereStaysSoAtTheNextStart) {
    UseOffice();
    CloudDevice::BeginGuest();
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    CloudDevice::Reset();

    UseSettings(R"(server="https://cloud.example.org")");
    Http::OverrideNetwork([](const std::string&, const HttpRequest&) {
        return HttpAnswer{.status = 0, .body = "", .error = "there is no network"};
    });
    game.Load("scenes/Main Menu.xml");
    game.Expect("May we count along?");
    game.Wait(1.0);
    EXPECT_EQ(CloudDevice::User().email, "anna@example.org");
}

// It told of the login before, until something else in the file changed.
TEST_F(ProfileScreensTest, TheFileShowsTodaysLogin) {
    Begin();
    game.Wait(90.0);
    Begin();
    game.Click("Profile Card/Toggle");
    game.Click("Buttons/Profile");
    game.Expect(DateTimeFormats::ToFriendlyFormat(Time::ToLocal(UserDataObject::Account().LastLogin())));
}

TEST_F(ProfileScreensTest, EitherAnswerToTheLetterLeadsToTheMenu) {
    UseSettings(R"(analytics="https://events.example.org" privacyPolicy="https://example.org/policy")");
    Http::OverrideNetwork([](const std::string&, const HttpRequest&) {
        return HttpAnswer{.status = 200, .body = R"({"success": true})", .error = ""};
    });
    std::string opened;
    Device::OverrideBrowser([&](const std::string& address) { opened = address; });
    game.Load("scenes/Main Menu.xml");
    game.Expect("May we count along?");
    game.ExpectNo("New Game");
    game.Click("Read the privacy policy");
    EXPECT_EQ(opened, "https://example.org/policy");
    game.Press("escape");
    game.Click("No, thank you");
    game.Expect("New Game");
    EXPECT_FALSE(AnalyticsManager::IsAnalyticsEnabled());

    // The options show it again.
    Panels::Instance()->ConsentPanel()->Show();
    game.Click("Yes, count along");
    EXPECT_TRUE(AnalyticsManager::IsAnalyticsEnabled());
    game.ExpectNo("May we count along?");
}

// Its answers lay below the screen, and nobody came past it.
TEST_F(ProfileScreensTest, LettersAndFormsFitOnAPhone) {
    UseSettings(R"(analytics="https://events.example.org" mailingList="https://news.example.org" )"
                R"(privacyPolicy="https://example.org/policy")");
    UsePhoneWithLargeLetters();
    game.Load("scenes/Main Menu.xml");
    game.Expect("May we count along?");
    game.Wait(1.0);
    game.ExpectFit();
    game.Click("No, thank you");
    game.Expect("New Game");
    Panels::Instance()->WelcomePanel()->Show();
    game.Wait(1.0);
    game.ExpectFit();
    game.Click("Log in");
    game.Click("Create account");
    game.Wait(1.0);
    game.ExpectFit();
}

// What is counted lies in the account, also where nobody set a service for it.
TEST_F(ProfileScreensTest, WhatWasCountedCanBeDeleted) {
    UseSettings(R"(server="https://cloud.example.org")");
    UseOffice();
    game.Load("scenes/Main Menu.xml");
    game.Click("Yes, count along");
    game.Expect("New Game");
    UserAnalyticsData::Set(UserAnalyticsData::Counter::TotalFragmentFinished, 7);
    UserAnalyticsData::SyncToCloud();
    Managers::Instance()->AnalyticsManager()->RequestDataDeletion();
    game.Expect("What was counted of your play is deleted.");
    EXPECT_EQ(CloudDevice::Read(UserAnalyticsData::collection).value("totalFragmentFinished", -1), 0);
}

// A desktop says that its server is out of reach; a phone never does.
TEST_F(ProfileScreensTest, OnlyADesktopIsOffline) {
    UseOffice(UnsteadyServer::Line::Dead);
    Begin();
    game.Click("Profile Card/Toggle");
    game.Expect("DISCONNECTED");
    Card().OnOverlayProfileButtonClick();
    game.Expect("The office doesn't answer");
    game.ExpectNo("Achievements"); // a tab that would lead nowhere
    Panels::Instance()->OverlayPanel()->Hide();
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    Card().HideProfileHUD();
    Card().ShowProfileHUD();
    game.Expect("Copy Clerk");
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    Card().HideProfileHUD();
    Begin();
    game.Click("Profile Card/Toggle");
    game.Expect("DISCONNECTED");
    Platform::forceEnableMobileBackend = true;
    Card().Setup();
    game.Expect("Copy Clerk");
    Card().OnOverlayProfileButtonClick();
    game.Expect("Latest entries");
}

// A closed card opens for what was earned, and the player can close it before that has gone.
TEST_F(ProfileScreensTest, WhatIsEarnedOpensTheCard) {
    Begin();
    game.ExpectNo("Copy Clerk");
    PublicUserData& user = UserDataObject::PublicUser();
    user.SetExperience(25);
    game.Expect("+25");
    game.ExpectNo("Copy Clerk");
    user.SetExperience(50);
    game.Expect("+25");
    game.Click("Profile Card/Toggle");
    game.ExpectNo("Copy Clerk");
    game.Click("Profile Card/Toggle");
    game.Wait(4.0);
    game.Expect("Copy Clerk");
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// It lies where story selection and credits need the room.
TEST_F(ProfileScreensTest, TheCardComesBackAsItWasLeft) {
    Begin();
    game.Click("New Game");
    game.ExpectNo("Profile Card/Toggle");
    game.Click("Back");
    game.ExpectNo("Copy Clerk");
    game.Click("Profile Card/Toggle");
    game.Expect("Copy Clerk");
    game.Click("New Game");
    game.ExpectNo("Copy Clerk");
    game.Click("Back");
    game.Expect("Copy Clerk");
}

// There it covers much of what may be pressed next.
TEST_F(ProfileScreensTest, OnAPhoneAPressBesideTheCardClosesIt) {
    Platform::forceEnableMobileBackend = true;
    Begin();
    game.Tap("Profile Card/Toggle");
    game.Tap("Copy Clerk");
    game.Expect("Copy Clerk");
    game.Tap("Options");
    game.Tap("Header/Back");
    game.ExpectNo("Copy Clerk");
}

TEST_F(ProfileScreensTest, ThePromotionOnTopIsTheLatest) {
    Begin();
    UserDataObject::PublicUser().SetExperience(260);
    UserDataObject::PublicUser().SetExperience(510);
    game.Expect("Desk Officer");
    game.Click("Accept");
    game.Expect("Registrar");
    game.Click("Accept");
    game.ExpectNo("Promotion");
}

// The letter lay over it until it had gone.
TEST_F(ProfileScreensTest, WhatIsEarnedWithAPromotionIsReadAfterIt) {
    Begin();
    UserDataObject::PublicUser().SetExperience(260);
    game.Expect("Registrar");
    game.Wait(5.0);
    game.Click("Accept");
    game.Expect("Level Up!");
    game.ExpectNo("Profile Card/Place/Card");
}

// Whoever tapped on after a conversation's end asked for an account.
TEST_F(ProfileScreensTest, ATapOnACardThatHasJustComeMeantWhatWasThere) {
    Begin();
    UserDataObject::PublicUser().SetExperience(25);
    game.Hover("Log in");
    for (int tap = 0; tap < 5; ++tap) {
        game.PressControl(Control::MouseLeft);
        game.Wait(0.3);
    }
    game.ExpectNo("Orrisk Account Login");
    game.Click("Log in");
    game.Expect("Orrisk Account Login");
}

// Who rises with a story's last part: the map goes before there is a quiet moment.
TEST_F(ProfileScreensTest, APromotionIsReadInTheNextScene) {
    Begin();
    UserDataObject::PublicUser().SetExperience(260);
    game.Load("scenes/Main Menu.xml");
    game.Expect("Registrar");
}

// With large letters it was higher than a phone.
TEST_F(ProfileScreensTest, ALetterOfAppointmentFitsOnAPhone) {
    UsePhoneWithLargeLetters();
    Begin();
    UserDataObject::PublicUser().SetExperience(2410);
    game.Expect("Deputy Head of Department");
    game.Wait(1.0);
    const Rectangle letter =
        RectTransform::Of(*ScreenReader::Find("Promotion/Letter").at(0).object).WorldArea();
    EXPECT_GE(letter.low.y, 0.0f);
    EXPECT_LE(letter.high.y, static_cast<float>(Screen::Size().y));
}

// Who asked was once told "no" and then "yes": the deletion's question opened after a cancel.
TEST_F(ProfileScreensTest, ALoginIsProvedOnce) {
    Begin();
    std::vector<bool> answers;
    LoginPanel& login = *Panels::Instance()->LoginPanel();
    login.Show();
    login.GoToReLoginPage([&](bool isProved) {
        answers.push_back(isProved);
        login.Hide();
    });
    game.Click("Sheet/Close");
    login.FinishReLogin(true);
    EXPECT_EQ(answers, std::vector<bool>{false});
}

// The server's answer comes when the page is already open.
TEST_F(ProfileScreensTest, WhatIsBeingTypedStays) {
    UseOffice();
    Begin();
    game.Click("Profile Card/Toggle");
    game.Click("Buttons/Log in");
    game.Click("Create account");
    game.Click("E-mail/Field");
    game.Type("anna@example.org");
    game.Click("Password/Field");
    game.Type("secret");
    game.Click("Password again/Field");
    game.Type("secret");
    game.Click("Create/Create account");
    game.Click("No"); // the address needn't be confirmed
    game.Click("Profile name/Field");
    game.Type("RowNine");
    game.Click("Enter it");
    game.Click("Buttons/Profile");
    game.Click("Tabs/Account");
    game.Click("Change name");
    game.Click("Profile name/Field");
    game.Type("RowTen");
    UserDataObject::PublicUser().SetExperience(25);
    game.Wait(0.2);
    game.Expect("RowTen");
    game.Click("Cancel");
    game.Expect("Change e-mail");
    for (const bool isOnPhone : {false, true}) {
        Platform::forceEnableMobileBackend = isOnPhone;
        game.Click("Change name");
        Panels::Instance()->OverlayPanel()->Hide();
        game.Click("Buttons/Profile");
        game.Expect("Change e-mail");
        game.Click("Change e-mail");
        game.Click("Password/Field");
        game.Type("secret");
        UnsteadyServer::delay = 200;
        game.Click("Log in again");
        game.Expect("Another address");
        game.Wait(0.1);
        game.Type("anna@example.com"); // at once
        game.Expect("anna@example.com");
        UnsteadyServer::delay = 0;
        game.Click("Cancel");
    }
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// What was earned from then on was gone at the next start.
TEST_F(ProfileScreensTest, AnAnswerThatComesInTheNextSceneIsHeardThere) {
    AuthManager* (*accounts)() = [] { return Managers::Instance()->AuthManager().Get(); };
    const std::function<void()> requests[] = {
        [&] { accounts()->SignUpNewUser("anna@example.org", "secret"); }, [&] { accounts()->DeleteUser(); },
        [&] { accounts()->SignUpNewUser("bert@example.org", "secret"); },
        [&] { // a guest whose rank goes along
            accounts()->SignOutUser();
            UserDataObject::PublicUser().SetExperience(10);
            accounts()->SignInWithEmail("bert@example.org", "secret");
        }};
    UseOffice();
    Begin();
    for (const auto& request : requests) {
        UnsteadyServer::delay = 4000;
        request();
        UnsteadyServer::delay = 0;
        Begin();
        game.Wait(5.0);
        const int earned = UserDataObject::PublicUser().Experience() + 5;
        UserDataObject::PublicUser().SetExperience(earned);
        Begin();
        EXPECT_EQ(UserDataObject::PublicUser().Experience(), earned);
        EXPECT_EQ(CloudDevice::Read("publicUserData")["experience"], earned);
    }
    EXPECT_EQ(UserDataObject::PublicUser().Experience(), 25);
}

// An account was made with what stood in the form by then, and two where the player went back to correct it.
TEST_F(ProfileScreensTest, AFormStaysAsItWasSentUntilItsAnswer) {
    UseOffice();
    Begin();
    game.Click("Profile Card/Toggle");
    game.Click("Buttons/Log in");
    game.Click("Create account");
    game.Click("E-mail/Field");
    game.Type("anna@example.org");
    game.Click("Password/Field");
    game.Type("secret");
    game.Click("Password again/Field");
    game.Type("secret");
    UnsteadyServer::delay = 4000;
    game.Click("Create/Create account");
    for (int visit = 0; visit < 2; ++visit) { // during the check of the connection, and after it
        game.Press("escape");
        game.ExpectNo("Create Orrisk Account");
        Card().OnLoginButtonClick();
        game.Expect("Create Orrisk Account");
        game.Expect("anna@example.org");
        const SceneObject* button = ScreenReader::Find("Create/Create account").front().object;
        EXPECT_FALSE(button->GetInParents<Button>()->CanInteract());
        game.Wait(3.0);
    }
    UnsteadyServer::delay = 0;
    game.ExpectNo("Create Orrisk Account");
    EXPECT_EQ(CloudDevice::User().email, "anna@example.org");
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// Who had gone on to the story took himself for somebody with an account.
TEST_F(ProfileScreensTest, ARefusalIsToldAlsoWhereItsFormHasGone) {
    UseOffice();
    AwaitTask(CloudDevice::Server().SignUp("anna@example.org", "secret", CloudDocument::object()));
    Begin();
    const std::pair<double, const char*> cases[] = {
        {0.5, "You had gone on before the server answered."}, // during the check of the connection
        {3.0, "Unable to login with the given credentials."}};
    for (const auto& [seconds, reason] : cases) {
        Card().OnLoginButtonClick();
        game.Click("E-mail/Field");
        game.Type("anna@example.org");
        game.Click("Password/Field");
        game.Type("secrets");
        UnsteadyServer::delay = 2000;
        game.Click("Sign In/Log in");
        game.Wait(seconds);
        Begin();
        game.Expect("Unable to sign in");
        game.Expect(reason);
        game.Click("OK");
        UnsteadyServer::delay = 0;
    }
}

// Who asked had gone with his scene, and nobody was told. A lost answer was called a failure.
TEST_F(ProfileScreensTest, ADeletionIsToldAsItEndedInWhicheverSceneOneIs) {
    struct Case {
        UnsteadyServer::Line line;
        const char* next; // who signs in before the answer
        std::vector<std::string> told;
        std::vector<std::string> untold;
    };
    const Case cases[] = {
        {UnsteadyServer::Line::Good,
         "",
         {"anna@example.org", "account and data has been deleted", "You are playing as a Guest"},
         {"does not exist"}},
        {UnsteadyServer::Line::Good,
         "bea@example.org",
         {"anna@example.org", "account and data has been deleted"},
         {"Signed Out", "as a Guest"}},
        {UnsteadyServer::Line::Dead,
         "",
         {"Whether your account is gone shows when it does."},
         {"Nothing has changed", "as a Guest"}}};
    UseOffice();
    Begin();
    AwaitTask(CloudDevice::SignUp("bea@example.org", "secret"));
    UserDataObject::Account().SetIsInitialUsernameSet(true);
    for (const Case& tried : cases) {
        SCOPED_TRACE(tried.told.front());
        UnsteadyServer::line = UnsteadyServer::Line::Good;
        AwaitTask(CloudDevice::SignUp("anna@example.org", "secret"));
        UserDataObject::Account().SetIsInitialUsernameSet(true);
        LocalPlayerSettings::SetInt("VerifyEmailPopupAsked", 1);
        UnsteadyServer::delay = 4000;
        UnsteadyServer::line = tried.line;
        Managers::Instance()->AuthManager()->DeleteUser();
        UnsteadyServer::delay = 0;
        if (*tried.next)
            AwaitTask(CloudDevice::SignIn(tried.next, "secret"));
        Begin();
        for (const std::string& text : tried.told)
            game.Expect(text);
        for (const std::string& text : tried.untold)
            game.ExpectNo(text);
        game.Click("OK");
    }
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// They lay over whatever the player had gone on to.
TEST_F(ProfileScreensTest, WhatAnswersAPressOpensOnlyWhereItWasMade) {
    UseOffice();
    Begin();
    LocalPlayerSettings::SetInt("VerifyEmailPopupAsked", 1);
    AwaitTask(CloudDevice::SignUp("anna@example.org", "secret"));
    game.Click("Profile name/Field");
    game.Type("RowNine");
    game.Click("Enter it");
    Card().OnOverlayProfileButtonClick();
    game.Click("Tabs/Account");
    game.Click("Change e-mail");
    game.Click("Password/Field");
    game.Type("secret");
    game.Click("Log in again");
    game.Click("New E-mail/E-mail/Field");
    game.Type("bea@example.org");
    game.Click("Buttons/Change");
    UnsteadyServer::delay = 4000;
    game.Click("Ok");
    game.Click("Tabs/Close");
    game.Click("New Game");
    game.Wait(5.0);
    game.ExpectNo("Look in Your Mail");
    UnsteadyServer::delay = 0;
    game.Type("Spring");
    game.Click("Done");
    game.Expect("Choose a story");
    game.Click("Back");
    game.Expect("Look in Your Mail");
    game.Click("OK");

    game.Click("Menu/Load");
    UnsteadyServer::delay = 4000;
    game.Click("Backup");
    game.Click("Back");
    game.Wait(5.0);
    game.ExpectNo("upload this save file");
    game.Click("Menu/Load");
    game.Click("Backup");
    game.Expect("upload this save file");
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

TEST_F(ProfileScreensTest, NoBrowserOpensForWhoHasLeftTheForm) {
    UseOffice();
    Begin();
    game.Click("Profile Card/Toggle");
    game.Click("Buttons/Log in");
    UnsteadyServer::delay = 4000;
    game.Click("Continue with Google");
    game.Press("escape");
    game.Wait(4.5);
    game.ExpectNo("Sign in with your browser.");
    game.Wait(5.0);
    game.ExpectNo("Unable to sign in");
}

TEST(VerifyEmailPageTest, SaysHowLongToWait) {
    const std::pair<int, std::string> cases[] = {
        {1, "1 second"}, {59, "59 seconds"}, {60, "1 minute"}, {90, "1 minute"}, {150, "2 minutes"}};
    for (const auto& [seconds, words] : cases)
        EXPECT_EQ(VerifyEmailPage::DurationText(seconds), words);
}

// The screens at their fullest, on a phone and on desks. Look at the pictures after every change.
class ProfilePicturesTest : public ProfileScreensTest, public testing::WithParamInterface<glm::ivec2> {
protected:
    ProfilePicturesTest() {
        Platform::forceEnableMobileBackend = GetParam().x == 2400 || GetParam().x == 1334;
        Window::OverrideDisplay(Window::Display{{GetParam()}, [](glm::ivec2, Window::Mode) {}});
        Pictures::OpenWindow(GetParam());
        Screen::SetSize(GetParam());
    }
    ~ProfilePicturesTest() override {
        Window::Close();
        Window::OverrideDisplay(std::nullopt);
    }
    void Shoot(const std::string& name) {
        game.Wait(1.2);
        if (name != "keyboard") // there the sheet moves up, and out of sight
            game.ExpectFit();
        Pictures::Save("profile " + name);
    }
    static void Fill() {
        PublicUserData::Values values{.username = "TheLongestNameThatTheOfficeTakes",
                                      .experience = 3000,
                                      .profilePictureId = "profile_haske",
                                      .affiliationId = "affiliation_railway"};
        int time = 1'700'000'000;
        for (const Ref<AchievementData>& achievement : StoreManager::GetAchievements()) {
            values.unlockedAchievements.push_back(
                {achievement->achievementId, std::to_string(time += 90'000)});
            values.recentActivities.push_back({std::to_string(time), achievement->displayName,
                                               achievement->description, "UnlockAchievement",
                                               achievement->AchievedIconName()});
        }
        values.recentActivities.push_back(
            {std::to_string(time + 600), "Deputy Head of Department", "Level 6", "LevelUp", ""});
        values.unlockedAchievements.pop_back();
        UserDataObject::Account().SetIsInitialUsernameSet(true);
        UserDataObject::PublicUser().Setup(values, {});
    }
};

TEST_P(ProfilePicturesTest, HoldTheFullestFile) {
    UseSettings(R"(mailingList="https://example.org" mailingListId="1" mailingListKey="k")");
    UseOffice();
    Begin();
    Fill();
    game.Click("Profile Card/Toggle");
    game.Expect("TheLongestName");
    UserDataObject::PublicUser().SetExperience(3025);
    game.Wait(0.7);
    Shoot("card");
    game.Click("Buttons/Profile");
    Shoot("overview");
    game.Click("Achievements");
    Shoot("achievements");
    game.Click("Profile Panel/Body/Folder/Tabs/Close");
    game.Click("Buttons/Log in");
    game.Click("Create account");
    game.Tap("Password/Field");
    game.Expect("Delete"); // of the keyboard on the screen
    Shoot("keyboard");
    game.Tap("Row/Done");
    game.Tap("Create Orrisk Account");
    Shoot("create");
    game.Click("I have an account");
    Shoot("login");
    game.Click("Forgot password?");
    Shoot("reset");
    game.Click("Sheet/Close");

    RSSFeedManager::RSSFeedChannel channel;
    channel.items.push_back({.title = "The winter patch is out, and it is a long one"});
    for (int i = 0; i < 20; ++i)
        channel.items.front().description += "<p>Trams run again in Qoll, the opera has its coal, and <a "
                                             "href=\"https://example.org\">more</a> is "
                                             "said about it than was ever promised to anybody.</p>";
    Panels::Instance()->OrriskNewsPanel()->Setup(channel);
    game.Click("News");
    game.Wait(1.0);
    Shoot("news");
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

TEST_P(ProfilePicturesTest, HoldAnAccountThatIsToBeConfirmed) {
    UseSettings(R"(analytics="https://events.example.org" privacyPolicy="https://example.org/policy")");
    UseOffice();
    game.Load("scenes/Main Menu.xml");
    game.Expect("May we count along?");
    Shoot("consent");
    game.Click("No, thank you");
    game.Expect("New Game");
    Panels::Instance()->WelcomePanel()->Show();
    Shoot("welcome");
    game.Click("Play as a guest");
    Managers::Instance()->AuthManager()->SignUpNewUser("somebody.with.a.long.name@example.org", "secret");
    game.Expect("Would you like to verify your email address");
    Shoot("verify");
    game.Click("No");
    game.Expect("What name goes on the file?");
    game.Click("Profile name/Field");
    game.Type("RowNine");
    game.Click("Enter it");
    Card().OnOverlayProfileButtonClick();
    game.Click("Tabs/Account");
    game.Expect("This address isn't confirmed yet.");
    Shoot("account");
    UnsteadyServer::line = UnsteadyServer::Line::Dead;
    game.Click("Send the link");
    game.Wait(12.0);
    game.ExpectNo("Verification email resent");
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    game.Click("Send the link");
    game.Expect("Verification email resent");
    game.Click("Change e-mail");
    game.Click("Password/Field");
    game.Type("secret");
    game.Click("Log in again");
    game.Expect("Another address");
    Shoot("address");
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Screens, ProfilePicturesTest,
                         testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720),
                                         glm::ivec2(2560, 1440), glm::ivec2(2400, 1080),
                                         glm::ivec2(1334, 750)),
                         nameOfSize);
