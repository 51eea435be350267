#include "platform/net/BrowserAnswer.h"

#include <gtest/gtest.h>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <vector>

namespace {

// Somebody who calls at that port of this machine.
class Caller {
public:
    Caller(int port, const std::string& words) : line(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        place.sin_port = htons(static_cast<std::uint16_t>(port));
        EXPECT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&place), sizeof(place)), 0);
        send(line, words.data(), words.size(), MSG_NOSIGNAL);
    }
    Caller(const Caller&) = delete;
    Caller& operator=(const Caller&) = delete;
    ~Caller() { close(line); }

    std::string Reply() const {
        char buffer[4096];
        const ssize_t count = recv(line, buffer, sizeof(buffer), MSG_DONTWAIT);
        return count > 0 ? std::string(buffer, static_cast<std::size_t>(count)) : "";
    }

private:
    int line;
};

constexpr const char* answer = "GET /?code=1&state=key HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n";

} // namespace

TEST(BrowserAnswerTest, OnlyThePageIsHeard) {
    BrowserAnswer browser;
    for (const std::string words :
         {"\r\n\r\n", "GET / HTTP/1.1\r\n\r\n", "GET /favicon.ico HTTP/1.1\r\n\r\n",
          "GET /?code=2 HTTP/1.1\r\n\r\n", "GET /?code=2&state= HTTP/1.1\r\n\r\n",
          "GET /?code=2&state=keys HTTP/1.1\r\n\r\n", "GET /?code=2&a=state=key HTTP/1.1\r\n\r\n",
          "POST /?code=2&state=key HTTP/1.1\r\n\r\n", "GET /other?code=2&state=key HTTP/1.1\r\n\r\n"}) {
        const Caller stranger(browser.Port(), words);
        EXPECT_EQ(browser.Receive("key"), "") << words;
        EXPECT_TRUE(stranger.Reply().starts_with("HTTP/1.1 404")) << words;
    }
    const Caller page(browser.Port(), answer);
    EXPECT_EQ(browser.Receive("key"), "code=1&state=key");
    EXPECT_NE(page.Reply().find("You can close this page."), std::string::npos);
}

TEST(BrowserAnswerTest, NobodyKeepsThePageFromBeingHeard) {
    BrowserAnswer browser;
    std::vector<std::unique_ptr<Caller>> others;
    for (int i = 0; i < 40; ++i) {
        others.push_back(std::make_unique<Caller>(browser.Port(), i % 2 ? "" : "GET /?code=2&sta"));
        EXPECT_EQ(browser.Receive("key"), "");
    }
    const Caller talker(browser.Port(), std::string(100'000, 'x'));
    EXPECT_EQ(browser.Receive("key"), "");
    const Caller page(browser.Port(), answer);
    for (int i = 0; i < 16; ++i) // more would have to wait until the others are let in
        others.push_back(std::make_unique<Caller>(browser.Port(), ""));
    std::string heard;
    for (int tries = 0; tries < 10 && heard.empty(); ++tries)
        heard = browser.Receive("key");
    EXPECT_EQ(heard, "code=1&state=key");
}
