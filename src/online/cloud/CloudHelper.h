#pragma once

#include "platform/cloud/CloudServer.h"
#include "platform/scene/Time.h"

#include <map>
#include <string>

// The one way to the player's documents, by collection and account. A call with a mistake is logged and gives
// nothing.
class CloudHelper {
public:
    using WriteBatch = std::map<std::string, CloudDocument>;

    // Empty where there is no such document.
    static CloudDocument Get(const std::string& id, const std::string& collection);
    static void Set(const std::string& id, const std::string& collection, const CloudDocument& data);
    static void BatchSet(WriteBatch& batch, const std::string& id, const std::string& collection,
                         CloudDocument data);
    // All of them in one step.
    static void CommitBatch(const WriteBatch& batch);
    static void Delete(const std::string& id, const std::string& collection);

    static UtcTime GetCurrentTimestamp() { return Time::Utc(); }
    // Whole seconds since 1970 in decimal, as records keep the times of unlocks.
    static std::string UnixSeconds(UtcTime time);
};
