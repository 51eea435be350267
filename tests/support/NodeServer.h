#pragma once

#include <string>

#include <sys/types.h>

// The game's cloud of server/, on this machine, with the database that pg_virtualenv lends.
class NodeServer {
public:
    static bool IsPossible();

    // Its mails are lines of the file "mails" in the folder. Nobody has an account yet.
    explicit NodeServer(const std::string& folder);
    ~NodeServer();
    NodeServer(const NodeServer&) = delete;
    NodeServer& operator=(const NodeServer&) = delete;

    std::string Address() const;
    void RunSql(const std::string& statement) const;

private:
    bool Answers() const;

    int port;
    pid_t process;
};
