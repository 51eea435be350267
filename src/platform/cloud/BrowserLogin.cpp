#include "platform/cloud/BrowserLogin.h"

#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"
#include "platform/net/BrowserAnswer.h"

#include <utility>

namespace {

constexpr Milliseconds rest{100};
constexpr int patience = 10 * 60 * 10; // rests

int latest = 0;

CloudAnswer<CloudDocument> Fail(const char* reason) {
    return {{CloudOutcome::Kind::Refused, 0, reason}};
}

} // namespace

Task<CloudAnswer<CloudDocument>> BrowserLogin::Ask() {
    const int own = ++latest;
    BrowserAnswer browser;
    CloudAnswer<CloudDocument> login = co_await CloudDevice::Server().AskGoogle(browser.Port());
    if (!login.IsDone())
        co_return login;
    if (own == latest && !Device::OpenAddress(login.value["address"]))
        co_return Fail("Your browser can't be opened.");
    for (int waits = 0; own == latest && waits < patience; ++waits) {
        const std::string answer = browser.Receive(login.value["state"]);
        if (answer.find("error=") != answer.npos)
            break; // he said no there
        login.value["answer"] = answer;
        if (!answer.empty())
            co_return login;
        co_await rest;
    }
    co_return Fail("Canceled");
}

void BrowserLogin::Cancel() {
    ++latest;
}
