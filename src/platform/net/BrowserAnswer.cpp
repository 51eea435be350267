#include "platform/net/BrowserAnswer.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstddef>
#include <string_view>
#include <utility>

namespace {

constexpr std::size_t mostVisitors = 16; // browsers open more lines than they use
constexpr std::size_t largestRequest = 64 * 1024;

constexpr const char* thanks =
    "HTTP/1.1 200 OK\r\nContent-Type: text/html; charset=utf-8\r\nCache-Control: no-store\r\n"
    "Connection: close\r\n\r\n"
    "<!doctype html><meta name=\"viewport\" content=\"width=device-width\"><title>Velmarch</title>"
    "<h1>The game goes on</h1><p>You can close this page.</p>";
constexpr const char* refusal = "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";

// Whether the visitor has said all that he will.
bool Listen(int visitor, std::string& request) {
    char buffer[4096];
    ssize_t count = 0;
    while (request.size() < largestRequest && (count = recv(visitor, buffer, sizeof(buffer), 0)) > 0)
        request.append(buffer, static_cast<std::size_t>(count));
    const bool isSilent = count < 0 && (errno == EAGAIN || errno == EWOULDBLOCK);
    return !isSilent || request.find("\r\n\r\n") != request.npos;
}

// Of "GET /?these=values HTTP/1.1".
std::string ValuesIn(std::string_view request) {
    constexpr std::string_view start = "GET /?";
    if (!request.starts_with(start))
        return "";
    request.remove_prefix(start.size());
    return std::string(request.substr(0, request.find_first_of(" \r\n")));
}

} // namespace

BrowserAnswer::BrowserAnswer() : listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(place);
    auto* address = reinterpret_cast<sockaddr*>(&place);
    if (bind(listener, address, size) == 0 && listen(listener, mostVisitors) == 0 &&
        getsockname(listener, address, &size) == 0)
        port = ntohs(place.sin_port);
}

BrowserAnswer::~BrowserAnswer() {
    for (const Visitor& visitor : visitors)
        close(visitor.socket);
    close(listener);
}

void BrowserAnswer::Admit() {
    int visitor = 0;
    while ((visitor = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0)
        visitors.push_back({visitor, ""});
}

// Those who have been silent for longest.
void BrowserAnswer::MakeRoom() {
    while (visitors.size() > mostVisitors) {
        close(visitors.front().socket);
        visitors.erase(visitors.begin());
    }
}

std::string BrowserAnswer::Receive(const std::string& key) {
    Admit();
    std::string answer;
    for (Visitor& visitor : std::exchange(visitors, {})) {
        if (!Listen(visitor.socket, visitor.request)) {
            visitors.push_back(std::move(visitor));
            continue;
        }
        const std::string values = ValuesIn(visitor.request);
        const bool isAnswer = ("&" + values + "&").find("&state=" + key + "&") != values.npos;
        const std::string_view reply = isAnswer ? thanks : refusal;
        send(visitor.socket, reply.data(), reply.size(), MSG_NOSIGNAL);
        close(visitor.socket);
        if (isAnswer)
            answer = values;
    }
    MakeRoom();
    return answer;
}
