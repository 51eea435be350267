#include "online/OnlineFixture.h"

#include "online/accounts/AuthManager.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Device.h"
#include "platform/net/Http.h"

#include <filesystem>

void OnlineFixture::SetUp() {
    UnsteadyServer::line = UnsteadyServer::Line::Good;
    UnsteadyServer::delay = 0;
    Http::OverrideNetwork([this](const std::string&, const HttpRequest&) {
        ++requests;
        return HttpAnswer{.status = 0, .body = "", .error = "there is no network"};
    });
    Take("phone");
}

void OnlineFixture::TearDown() {
    GameFixture::TearDown();
    Http::OverrideNetwork({});
}

void OnlineFixture::Take(const std::string& device) {
    Quit();
    std::filesystem::create_directories(folder / device);
    Device::SetDataFolder(folder / device);
    CloudDevice::UseServer(std::make_unique<UnsteadyServer>(folder / "server"));
    Start();
    Settle();
}

void OnlineFixture::Await(const std::function<void(std::function<void()>)>& begin) {
    bool isDone = false;
    begin([&isDone] { isDone = true; });
    for (int frame = 0; frame < 600 && !isDone; ++frame)
        Step();
    ASSERT_TRUE(isDone);
    Settle();
}

void OnlineFixture::SignUp() {
    Await([](const auto& done) {
        Managers::Instance()->AuthManager()->SignUpNewUser(
            "anna@example.org", "secret", [done](const auto& result) {
                EXPECT_TRUE(result.success) << result.errorMessage;
                done();
            });
    });
}

void OnlineFixture::SignIn() {
    Await([](const auto& done) {
        Managers::Instance()->AuthManager()->SignInWithEmail(
            "anna@example.org", "secret", [done](const auto& result) {
                EXPECT_TRUE(result.success) << result.errorMessage;
                done();
            });
    });
}
