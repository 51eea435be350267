#pragma once

#include "platform/cloud/CloudDevice.h"

#include <string>
#include <vector>

// One player's documents as they are on this device and as the server last had them, with the writes that may
// have arrived there.
//
// Each write leaves its number among the documents, under this device's key. By it, the device learns later
// how much of what it sent has arrived.
struct PlayerDocuments {
    struct Attempt {
        int number = 0;
        CloudDocument changes; // since the one before, or since the server last had them
    };

    // Throws a std::exception where these are none.
    static PlayerDocuments FromJson(const CloudDocument& json);
    CloudDocument ToJson() const;

    bool IsSent() const { return documents == sent; }
    // What to send. It must be saved before it goes.
    CloudDocument BeginWrite();
    // With the documents as they were when the write began.
    void Arrive(CloudDocument written, int newRevision);

    // The last write of this device that the account knows; 0 for none.
    int LastWriteIn(const CloudAccount& account) const;
    bool IsNews(const CloudAccount& account) const;
    // What changed here since is applied to the newer documents. All of them are that player's.
    void Merge(CloudAccount account, const std::string& player, const CloudDevice::Rules& rules);

    CloudDocument documents = CloudDocument::object();
    CloudDocument sent = CloudDocument::object();   // as the server last had them
    CloudDocument writes = CloudDocument::object(); // on the server: the number of each device's last write
    int revision = 0;
    std::string key; // of this device among the writes
    int lastNumber = 0;
    std::vector<Attempt> attempts;

private:
    std::size_t CountUntil(int number) const;
    CloudDocument DocumentsAfter(std::size_t count) const;
    bool HasOthersWrite(const CloudAccount& account) const;
    bool HasLost(const CloudAccount& account) const;
};
