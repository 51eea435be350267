#include "support/WebServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <stdexcept>

namespace {

// A socket at a free port of this machine.
int Listen(int& port) {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof(address);
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    if (bind(listener, generic, length) != 0 || listen(listener, 8) != 0)
        throw std::runtime_error("No port is free for a test server.");
    getsockname(listener, generic, &length);
    port = ntohs(address.sin_port);
    return listener;
}

bool HasData(int socket, int milliseconds) {
    pollfd waiting{socket, POLLIN, 0};
    return poll(&waiting, 1, milliseconds) > 0;
}

bool CanConnect(int port) {
    const int visitor = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    const bool isOpen = connect(visitor, reinterpret_cast<sockaddr*>(&address), sizeof(address)) == 0;
    close(visitor);
    return isOpen;
}

} // namespace

WebServer::WebServer(std::string reply) : reply(std::move(reply)), listener(Listen(port)) {
    thread = std::thread([this] { Serve(); });
}

WebServer::~WebServer() {
    shutdown(listener, SHUT_RDWR); // wakes the thread
    thread.join();
    close(listener);
}

std::string WebServer::Address(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(port) + path;
}

std::string WebServer::LastRequest() const {
    const std::lock_guard lock(mutex);
    return lastRequest;
}

void WebServer::Serve() {
    while (true) {
        const int visitor = accept(listener, nullptr, nullptr);
        if (visitor < 0)
            return;
        Answer(visitor);
        close(visitor);
    }
}

void WebServer::Answer(int visitor) {
    std::string request;
    char buffer[4096];
    // A visitor has said all once it is silent for a moment.
    while (HasData(visitor, request.empty() ? 5000 : 50)) {
        const ssize_t count = recv(visitor, buffer, sizeof(buffer), 0);
        if (count <= 0)
            break;
        request.append(buffer, static_cast<std::size_t>(count));
    }
    {
        const std::lock_guard lock(mutex);
        lastRequest = request;
    }
    send(visitor, reply.data(), reply.size(), MSG_NOSIGNAL);
    // What else comes on this line is for nobody.
    while (HasData(visitor, 5000) && recv(visitor, buffer, sizeof(buffer), 0) > 0) {
    }
}

TlsServer::TlsServer() {
    close(Listen(port));
    const std::string key = folder / "key.pem";
    const std::string certificate = folder / "certificate.pem";
    const std::string make =
        "openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -keyout " + key + " -out " +
        certificate + " 2>/dev/null";
    if (std::system(make.c_str()) != 0)
        throw std::runtime_error("openssl could not make a certificate.");

    process = fork();
    if (process == 0) {
        const std::string accept = "127.0.0.1:" + std::to_string(port);
        execlp("openssl", "openssl", "s_server", "-quiet", "-www", "-accept", accept.c_str(), "-key",
               key.c_str(), "-cert", certificate.c_str(), nullptr);
        _exit(127);
    }
    for (int i = 0; i < 500 && !CanConnect(port); ++i)
        usleep(10'000);
}

TlsServer::~TlsServer() {
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
}

std::string TlsServer::Address() const {
    return "https://localhost:" + std::to_string(port) + "/";
}
