#pragma once

#include <map>
#include <string>

#include <sys/types.h>

// A program of server/, at a free port of this machine.
class NodeProgram {
public:
    using Variables = std::map<std::string, std::string>;

    explicit NodeProgram(const char* script, const Variables& variables = {});
    ~NodeProgram();
    NodeProgram(const NodeProgram&) = delete;
    NodeProgram& operator=(const NodeProgram&) = delete;

    std::string Address() const;

private:
    bool Answers() const;

    int port;
    pid_t process;
};

// The game's cloud, with the database that pg_virtualenv lends.
class NodeServer : public NodeProgram {
public:
    static bool IsPossible();

    // Its mails are lines of the file "mails" in the folder. Nobody has an account yet.
    explicit NodeServer(const std::string& folder, const Variables& variables = {});

    void RunSql(const std::string& statement) const;
    bool Has(const std::string& table) const; // anything in it
};
