#pragma once

#include "platform/cloud/CloudServer.h"

#include <string>
#include <vector>

struct sqlite3;

// A database in one file. What is wrong with it is thrown as std::runtime_error, without the values.
class Database {
public:
    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    // Each "?" stands for the next value: a text, a number, or bytes. Rows hold their columns by name, bytes
    // as a text.
    std::vector<CloudDocument> Run(const std::string& statement,
                                   const std::vector<CloudDocument>& values = {});

private:
    sqlite3* file = nullptr;
};
