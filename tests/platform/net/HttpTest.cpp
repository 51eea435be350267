#include "platform/net/Http.h"

#include "platform/scene/FrameLoop.h"
#include "support/WebServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace {

HttpAnswer AnswerOf(const Task<HttpAnswer>& task) {
    const auto start = std::chrono::steady_clock::now();
    while (!task.IsDone() && std::chrono::steady_clock::now() - start < std::chrono::seconds(10)) {
        FrameLoop::Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (!task.IsDone())
        return {.status = 0, .body = "", .error = "the test gave up"};
    return task.Result();
}

} // namespace

TEST(HttpTest, SendsWhatWasAskedAndBringsTheAnswer) {
    WebServer server("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
    const HttpAnswer answer = AnswerOf(Http::Post({.address = server.Address("/list?x=1"),
                                                   .headers = {"Content-Type: application/json"},
                                                   .body = "{\"a\":1}",
                                                   .user = "any",
                                                   .password = "key"}));
    EXPECT_EQ(answer.error, "");
    EXPECT_EQ(answer.status, 404);
    EXPECT_EQ(answer.body, "gone");
    EXPECT_FALSE(answer.IsSuccess());

    const std::string asked = server.LastRequest();
    EXPECT_TRUE(asked.starts_with("POST /list?x=1 HTTP/1.1\r\n")) << asked;
    EXPECT_NE(asked.find("Content-Type: application/json\r\n"), std::string::npos) << asked;
    EXPECT_NE(asked.find("Authorization: Basic YW55OmtleQ==\r\n"), std::string::npos) << asked;
    EXPECT_TRUE(asked.ends_with("\r\n\r\n{\"a\":1}")) << asked;

    EXPECT_EQ(AnswerOf(Http::Get({.address = server.Address("/"), .timeout = 2.0})).status, 404)
        << "on the first line, which is open still, nobody answers";
}

TEST(HttpTest, EndsARequestThatGoesWrong) {
    struct Case {
        const char* name;
        std::string reply; // empty: the server stays silent
        HttpRequest request;
    };
    const std::string toFile =
        "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n";
    const std::string large = "HTTP/1.1 200 OK\r\nContent-Length: 2000\r\n\r\n" + std::string(2000, 'x');
    const Case cases[] = {
        {"silence", "", {.address = "", .timeout = 0.2}},
        {"too large", large, {.address = "", .sizeLimit = 1000}},
        {"sent to a file", toFile, {.address = ""}},
        {"no web address", "", {.address = "file:///etc/hostname"}},
        {"nobody there", "", {.address = "http://127.0.0.1:1/"}},
    };
    for (const Case& wrong : cases) {
        WebServer server(wrong.reply);
        HttpRequest request = wrong.request;
        if (request.address.empty())
            request.address = server.Address("/");
        const HttpAnswer answer = AnswerOf(Http::Get(request));
        EXPECT_NE(answer.error, "") << wrong.name;
        EXPECT_NE(answer.error, "the test gave up") << wrong.name;
        EXPECT_FALSE(answer.IsSuccess()) << wrong.name;
        EXPECT_LE(answer.body.size(), 1000u) << wrong.name;
    }
}

// Passwords of the players go over these lines.
TEST(HttpTest, RefusesACertificateThatNobodyVouchesFor) {
    const TlsServer server;
    const HttpAnswer answer = AnswerOf(Http::Get({.address = server.Address()}));
    EXPECT_NE(answer.error.find("certificate"), std::string::npos) << answer.error;
    EXPECT_EQ(answer.status, 0);
}
