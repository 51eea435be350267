#include "support/NodeServer.h"

#include <arpa/inet.h>
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <stdexcept>
#include <thread>

namespace {

constexpr const char* home = "server";

sockaddr_in Place(int port) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    place.sin_port = htons(static_cast<std::uint16_t>(port));
    return place;
}

int FindFreePort() {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place = Place(0);
    socklen_t size = sizeof(place);
    bind(listener, reinterpret_cast<sockaddr*>(&place), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
    close(listener);
    return ntohs(place.sin_port);
}

} // namespace

NodeProgram::NodeProgram(const char* script, const Variables& variables)
    : port(FindFreePort()), process(fork()) {
    if (process == 0) {
        setenv("PORT", std::to_string(port).c_str(), 1);
        for (const auto& [name, value] : variables)
            setenv(name.c_str(), value.c_str(), 1);
        if (chdir(home) == 0)
            execlp("node", "node", script, nullptr);
        _exit(1);
    }
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!Answers()) {
        if (std::chrono::steady_clock::now() > end)
            throw std::runtime_error("The server does not start");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
}

NodeProgram::~NodeProgram() {
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
}

std::string NodeProgram::Address() const {
    return "http://127.0.0.1:" + std::to_string(port);
}

// The cloud listens once it has made its tables.
bool NodeProgram::Answers() const {
    const int visitor = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in place = Place(port);
    const bool isThere = connect(visitor, reinterpret_cast<const sockaddr*>(&place), sizeof(place)) == 0;
    close(visitor);
    return isThere;
}

bool NodeServer::IsPossible() {
    return std::getenv("PGHOST");
}

static NodeProgram::Variables WithMails(NodeProgram::Variables variables, const std::string& folder) {
    variables["MAIL"] = folder + "/mails";
    return variables;
}

NodeServer::NodeServer(const std::string& folder, const Variables& variables)
    : NodeProgram("server.js", WithMails(variables, folder)) {
    RunSql("DELETE FROM players");
}

void NodeServer::RunSql(const std::string& statement) const {
    if (std::system(("psql -qc \"" + statement + "\"").c_str()) != 0)
        throw std::runtime_error("The database refuses: " + statement);
}

bool NodeServer::Has(const std::string& table) const {
    return std::system(("psql -qtAc 'SELECT 1 FROM " + table + "' | grep -q 1").c_str()) == 0;
}
