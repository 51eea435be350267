#pragma once

#include "platform/cloud/CloudServer.h"

#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;

// The file was read, and holds no sound database.
class DatabaseDamaged : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// A database in one file. Whatever else is wrong with it is thrown as std::system_error, without the values.
class Database {
public:
    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    const std::string& Path() const { return path; }

    // Each "?" stands for the next value: a text, a number, or bytes. Rows hold their columns by name, bytes
    // as a text.
    std::vector<CloudDocument> Run(const std::string& statement,
                                   const std::vector<CloudDocument>& values = {});

private:
    std::string path;
    sqlite3* file = nullptr;
};
