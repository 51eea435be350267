#include "platform/cloud/BrowserLogin.h"

#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"
#include "platform/graphics/Window.h"
#include "platform/net/BrowserAnswer.h"

#include <utility>

namespace {

constexpr Milliseconds rest{100};
constexpr int patience = 10 * 60 * 10; // rests
constexpr const char* cancelled = "Canceled";

int latest = 0;

CloudOutcome Fail(const char* reason) {
    return {CloudOutcome::Kind::Refused, 0, reason};
}

} // namespace

BrowserLogin::BrowserLogin() : number(++latest) {}

void BrowserLogin::Cancel() {
    ++latest;
}

bool BrowserLogin::IsOver() const {
    return number != latest;
}

Task<CloudAnswer<CloudDocument>> BrowserLogin::Ask() const {
    BrowserAnswer browser;
    CloudAnswer<CloudDocument> login = co_await CloudDevice::Server().AskGoogle(browser.Port());
    if (IsOver())
        co_return {Fail(cancelled)};
    if (!login.IsDone())
        co_return login;
    if (!Device::OpenAddress(login.value["address"]))
        co_return {Fail("Your browser can't be opened.")};
    Window::MakeRoom();
    std::string answer;
    for (int waits = 0; answer.empty() && !IsOver() && waits < patience; ++waits) {
        answer = browser.Receive(login.value["state"]);
        if (answer.empty())
            co_await rest;
    }
    if (answer.empty())
        co_return {Fail(cancelled)};
    Window::ComeBack();
    if (answer.find("error=") != answer.npos) // he said no there
        co_return {Fail(cancelled)};
    login.value["answer"] = answer;
    co_return login;
}

CloudAnswer<CloudAccount> BrowserLogin::Accept(const CloudAnswer<CloudAccount>& account) const {
    if (!IsOver())
        return account;
    if (account.IsDone())
        CloudDevice::Server().SignOut(account.value.session);
    return {Fail(cancelled)};
}
