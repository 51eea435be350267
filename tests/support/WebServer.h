#pragma once

#include "support/TemporaryFolder.h"

#include <mutex>
#include <string>
#include <thread>

#include <sys/types.h>

// A web server on this machine that gives every visitor the same reply, or none at all.
class WebServer {
public:
    explicit WebServer(std::string reply);
    ~WebServer();

    std::string Address(const std::string& path) const;
    std::string LastRequest() const;

private:
    void Serve();
    void Answer(int visitor);

    std::string reply;
    int port = 0;
    int listener;
    mutable std::mutex mutex;
    std::string lastRequest;
    std::thread thread;
};

// A server with a certificate that it made itself.
class TlsServer {
public:
    TlsServer();
    ~TlsServer();

    std::string Address() const;

private:
    TemporaryFolder folder;
    int port;
    pid_t process;
};
