#pragma once

#include "platform/cloud/CloudServer.h"

#include <memory>
#include <string>

class Database;

// A server of the player's own, in a file beside the saves. It sends no mail, so addresses count as
// confirmed. A damaged file is put aside, and a new one begins.
class EmbeddedCloudServer : public CloudServer {
public:
    // The file is only made by the first request.
    explicit EmbeddedCloudServer(std::string folder);
    ~EmbeddedCloudServer() override;

    bool SendsMail() const override { return false; }
    bool IsRemote() const override { return false; }

protected:
    Task<CloudAnswer<CloudDocument>> Ask(std::string request, CloudDocument values) override;

private:
    friend struct EmbeddedRequests;

    Database& Open();
    CloudDocument Answer(const std::string& request, const CloudDocument& values);

    std::string folder;
    std::unique_ptr<Database> database;
};
