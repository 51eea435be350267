#include "core/settings/BuildConfiguration.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/RemoteCloudServer.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/net/Http.h"
#include "platform/scene/Time.h"
#include "startup/GameFixture.h"

namespace {

struct Listener : Referable {
    void OnReady() { ++calls; }
    int calls = 0;
};

class GameManagerTest : public GameFixture {};

} // namespace

TEST_F(GameManagerTest, ReadyCallbacksRunOnceAndLaterOnesAtOnce) {
    Listener listener;
    Start();
    GameManager::Instance()->LoadScene("Kastmoor", [&listener] {
        GameManager::OnReady(&listener, &Listener::OnReady); // the old scene is still ready
    });
    Step(8);
    EXPECT_EQ(listener.calls, 1);
    ASSERT_FALSE(GameManager::IsReady());
    GameManager::OnReady(&listener, &Listener::OnReady);
    GameManager::OnReady(&listener, &Listener::OnReady);
    WaitUntilReady();
    EXPECT_EQ(listener.calls, 2);
    GameManager::OnReady(&listener, &Listener::OnReady);
    EXPECT_EQ(listener.calls, 3);
}

TEST_F(GameManagerTest, UnknownScenesChangeNothing) {
    Start();
    GameManager::Instance()->LoadScene("Atlantis");
    GameManager::Instance()->LoadScene(-1);
    GameManager::Instance()->LoadScene(1000);
    Step(20);
    EXPECT_TRUE(GameManager::IsReady());
    EXPECT_FALSE(Scenes::IsLoading());
}

// A second press during the fade ran both callbacks, so one save was loaded over the other.
TEST_F(GameManagerTest, OnlyTheFirstOfTwoSceneChangesHappens) {
    Start();
    int restored = 0;
    GameManager::Instance()->LoadScene("Kastmoor", [&restored] { restored += 1; });
    GameManager::Instance()->LoadScene("Main Menu", [&restored] { restored += 10; });
    Step(8);
    WaitUntilReady();
    EXPECT_EQ(restored, 1);
    EXPECT_EQ(Scenes::CurrentName(), "Kastmoor");
    Enter("Main Menu");
    EXPECT_EQ(Scenes::CurrentName(), "Main Menu");
}

// Each of these once left a covered screen without input.
TEST_F(GameManagerTest, AFailedSceneChangeEndsInTheMainMenu) {
    Start();
    Enter("Kastmoor", [] { throw std::runtime_error("no such save"); });
    EXPECT_EQ(Scenes::CurrentName(), "Main Menu");
    ReplaceAsset("scenes/Republic.xml", "<Object name=\"Broken\"><Nothing/></Object>");
    Enter("Kastmoor");
    EXPECT_EQ(Scenes::CurrentName(), "Main Menu");

    ReplaceAsset("scenes/Main Menu.xml", "<Object");
    Enter("Main Menu");
    EXPECT_EQ(Told(), std::vector<std::string>{"The main menu can't be loaded"});
}

// Lost in one scene and back before the next one stood: the map once stayed frozen.
TEST_F(GameManagerTest, AReturnDuringALoadIsNoticed) {
    Start();
    GameManager::Instance()->LoadScene("Kastmoor");
    FrameLoop::NotifyFocus(false);
    EXPECT_TRUE(GameManager::IsPaused());
    Step(8);
    ASSERT_FALSE(GameManager::IsReady());
    FrameLoop::NotifyFocus(true);
    EXPECT_TRUE(GameManager::IsPaused());
    WaitUntilReady();
    EXPECT_FALSE(GameManager::IsPaused());
}

TEST_F(GameManagerTest, AStoryThatCannotBeReadIsTheOnlyEnd) {
    ReplaceAsset("evening/Broken.xml", "<story><Turn/></story>");
    Scenes::Load("scenes/Main Menu.xml");
    Wait(3.0);
    EXPECT_FALSE(GameManager::IsReady());
    EXPECT_EQ(Told(), std::vector<std::string>{"An unrecoverable error happened"});
}

TEST_F(GameManagerTest, TheInternetCheckAnswersOnce) {
    Start();
    CloudDevice::UseServer(std::make_unique<RemoteCloudServer>("https://cloud.example.org"));
    std::vector<bool> answers;
    const auto check = [&] {
        GameManager::Instance()->CheckInternetConnection([&](bool answer) { answers.push_back(answer); });
    };
    int requests = 0;
    int status = 200;
    Http::OverrideNetwork([&](const std::string&, const HttpRequest&) {
        ++requests;
        return HttpAnswer{.status = status, .body = "{\"result\": {}}", .error = ""};
    });
    check();
    Step(3);
    status = 503;
    check();
    Step(3);
    Device::OverrideNetwork(false);
    check(); // at once, and without asking anybody
    EXPECT_EQ(answers, (std::vector<bool>{true, false, false}));
    EXPECT_EQ(requests, 2);
    EXPECT_FALSE(GameManager::IsConnectedToInternet());
    Device::OverrideNetwork(std::nullopt);
    Http::OverrideNetwork({});
}
