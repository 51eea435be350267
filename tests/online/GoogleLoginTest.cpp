#include "online/accounts/AuthManager.h"
#include "platform/cloud/AwaitTask.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/RemoteCloudServer.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/graphics/Window.h"
#include "support/NodeServer.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

// The whole way: the game, its cloud, a provider of accounts, and a browser that goes from one to the other.
class GoogleLoginTest : public testing::Test {
protected:
    void SetUp() override {
        if (!NodeServer::IsPossible())
            GTEST_SKIP() << "this needs a database: pg_virtualenv -t lends one, as ctest does";
        provider = std::make_unique<NodeProgram>("testProvider.mjs");
        cloud = std::make_unique<NodeServer>(folder.Path(),
                                             NodeProgram::Variables{{"GOOGLE_ID", "velmarch"},
                                                                    {"GOOGLE_SECRET", "secret"},
                                                                    {"GOOGLE_ISSUER", provider->Address()}});
        Device::OverrideNetwork(true);
        Device::OverrideBrowser([this](const std::string& address) {
            opened = address;
            if (!isClosed)
                Browse(address, person);
        });
        Window::OverrideDisplay(Window::Display{
            {{1920, 1080}}, [](glm::ivec2, Window::Mode) {}, [this](bool hasRoom) { isBehind = hasRoom; }});
        CloudDevice::UseServer(std::make_unique<Unsteady<RemoteCloudServer>>(cloud->Address()));
        game.Load("scenes/Main Menu.xml");
        game.Expect("New Game");
        Await([] { return AuthManager::CanSignInWithGoogle(); }, "the server's configuration");
        game.Wait(1.0);
    }
    void TearDown() override {
        Device::OverrideBrowser({});
        Window::OverrideDisplay(std::nullopt);
        BadLine::delay = 0;
    }

    void Browse(const std::string& address, const std::string& whose) const {
        const std::string command = "rm -f " + Page() + "; cd server && node testBrowser.mjs '" + address +
                                    "' " + whose + " >" + Page() + " &";
        EXPECT_EQ(std::system(command.c_str()), 0);
    }
    // Where the browser's way ended; nothing while it is on it.
    std::string LastPage() const {
        std::string address;
        Files::Read(Page(), address);
        return address;
    }
    // The others need real time, whatever the game's clock says.
    void Await(const std::function<bool()>& condition, const std::string& expectation) {
        const auto waits = [&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            return condition();
        };
        game.WaitUntil(waits, expectation, 500.0);
    }
    void Await(const std::string& text) {
        Await([&] { return ScreenReader::Shows(text); }, text);
        game.Wait(1.0);
    }
    void Continue(const std::string& as) {
        person = as;
        game.Click("Continue with Google");
    }

    std::string Page() const { return folder.Path() + "/page"; }

    TemporaryFolder folder;
    std::unique_ptr<NodeProgram> provider;
    std::unique_ptr<NodeServer> cloud;
    TestGame game;
    std::string person; // whose browser it is; nobody's cancels
    std::string opened;
    bool isClosed = false;
    bool isBehind = false; // the game, behind the browser
};

} // namespace

TEST_F(GoogleLoginTest, AGuestGetsAnAccountAndCanHaveItDeleted) {
    game.Click("Profile Card/Toggle");
    game.Click("Buttons/Log in");
    isClosed = true;
    Continue("");
    Await("Sign in with your browser.");
    Await([&] { return isBehind; }, "room for the browser");
    game.Click("Cancel");
    Await("Canceled");
    isClosed = false;
    Continue("");
    Await("Sign in with your browser.");
    Await([] { return !ScreenReader::Shows("Sign in with your browser."); }, "the provider's answer");
    game.Expect("Canceled");
    EXPECT_FALSE(isBehind);
    Continue("anna@example.org");
    Await("What name goes on the file?");
    game.Type("RowNine");
    game.Click("Enter it");
    game.Expect("RowNine");
    EXPECT_EQ(CloudDevice::User().email, "anna@example.org");

    game.Click("Buttons/Profile");
    game.Click("Tabs/Account");
    game.ExpectNo("Reset password");
    game.Click("Link Account with Email");
    game.Expect("You have previously signed in with Google.");
    Continue("bert@example.org");
    Await("Unable to login with the given credentials.");
    Continue("anna@example.org");
    Await("Password again");
    game.Click("Link/Password/Field");
    game.Type("secret");
    game.Click("Password again/Field");
    game.Type("secret");
    game.Click("Link/Link account");
    Await([] { return CloudDevice::User().hasPassword; }, "the password");

    game.Click("Buttons/Profile");
    game.Click("Log Out");
    game.Click("Log Out");
    game.Click("Buttons/Log in");
    Continue("anna@example.org");
    Await([] { return !CloudDevice::IsGuest(); }, "the account");
    game.Click("Buttons/Profile");
    game.Expect("Reset password"); // somebody else may know it
    game.Click("Delete Account");
    game.Expect("You have previously signed in with Email.");
    game.Click("Password/Field");
    game.Type("secret");
    game.Click("Log in again");
    Await("Your account goes for good");
    game.Click("Delete Account");
    Await("Your Orrisk Games account and data has been deleted.");
}

// He was signed in a second later.
TEST_F(GoogleLoginTest, WhoCancelsStaysOutWhenTheServerAnswers) {
    game.Click("Profile Card/Toggle");
    game.Click("Buttons/Log in");
    Continue("anna@example.org");
    Await([&] { return !opened.empty(); }, "a browser");
    BadLine::delay = 4000;
    Await([&] { return cloud->Has("sessions"); }, "the server's answer");
    game.Click("Cancel");
    game.Expect("Canceled");
    BadLine::delay = 0;
    game.Wait(5.0);
    for (int tries = 0; tries < 100 && cloud->Has("sessions"); ++tries)
        game.Wait(0.1);
    EXPECT_FALSE(cloud->Has("sessions"));
    EXPECT_TRUE(CloudDevice::IsGuest());
    game.Click("Continue with Google");
    Await("What name goes on the file?");
}

TEST_F(GoogleLoginTest, WhoHasClosedTheBrowserIsWaitedForTenMinutes) {
    isClosed = true;
    const Task<CloudOutcome> login = CloudDevice::SignInWithGoogle();
    Await([&] { return !opened.empty(); }, "a browser");
    const double begin = game.GetClock().Seconds();
    while (!login.IsDone() && game.GetClock().Seconds() < begin + 1000.0) {
        game.GetClock().Advance(0.1);
        FrameLoop::Step();
    }
    EXPECT_NEAR(game.GetClock().Seconds() - begin, 600.0, 100.0);
    EXPECT_EQ(login.Result().text, "Canceled");
}

// Neither may a thief's link sign the player in to the thief's account, nor the thief in to the player's.
TEST_F(GoogleLoginTest, NobodyIsSignedInByAnothersLink) {
    isClosed = true;
    const Task<CloudOutcome> login = CloudDevice::SignInWithGoogle();
    Await([&] { return !opened.empty(); }, "a browser");
    const std::string place = "127.0.0.1%3A";
    const int port = std::atoi(opened.c_str() + opened.rfind(place) + place.size());
    const CloudDocument thiefs = AwaitTask(CloudDevice::Server().AskGoogle(port)).value;
    for (const char* somebody : {"thief@example.org", "anna@example.org"}) {
        Browse(thiefs["address"], somebody);
        Await([&] { return LastPage().find("code=") != std::string::npos; }, "the thief's link");
        game.Wait(1.0);
        EXPECT_FALSE(login.IsDone());
    }

    Browse(opened, "anna@example.org");
    Await([&] { return login.IsDone(); }, "the player's own answer");
    EXPECT_TRUE(login.Result().IsDone());
    EXPECT_EQ(CloudDevice::User().email, "anna@example.org");
}
