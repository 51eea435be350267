#pragma once

#include "platform/cloud/CloudServer.h"

#include <string>

// A server elsewhere, spoken to over HTTPS: each request is a POST with a JSON object.
class RemoteCloudServer : public CloudServer {
public:
    explicit RemoteCloudServer(std::string address);

    bool SendsMail() const override { return true; }
    bool IsRemote() const override { return true; }

protected:
    Task<CloudAnswer<CloudDocument>> Ask(std::string request, CloudDocument values) override;

private:
    std::string address;
};
