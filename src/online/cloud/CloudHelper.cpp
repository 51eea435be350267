#include "online/cloud/CloudHelper.h"

#include "platform/cloud/CloudDevice.h"
#include "util/Log.h"

#include <source_location>

namespace {

// Only the player's own documents are here.
bool IsValid(const std::string& id, const std::string& collection,
             const std::source_location& caller = std::source_location::current()) {
    const char* problem = id.empty()           ? "id is missing"
                          : collection.empty() ? "collection is missing"
                                               : nullptr;
    if (problem)
        Log::Error(problem, caller);
    return !problem && id == CloudDevice::User().id;
}

} // namespace

CloudDocument CloudHelper::Get(const std::string& id, const std::string& collection) {
    return IsValid(id, collection) ? CloudDevice::Read(collection) : CloudDocument::object();
}

void CloudHelper::Set(const std::string& id, const std::string& collection, const CloudDocument& data) {
    if (IsValid(id, collection))
        CommitBatch({{collection, data}});
}

void CloudHelper::BatchSet(WriteBatch& batch, const std::string& id, const std::string& collection,
                           CloudDocument data) {
    if (IsValid(id, collection))
        batch[collection] = std::move(data);
}

void CloudHelper::CommitBatch(const WriteBatch& batch) {
    CloudDevice::Write(batch);
    CloudDevice::Synchronize();
}

void CloudHelper::Delete(const std::string& id, const std::string& collection) {
    if (!IsValid(id, collection))
        return;
    CloudDevice::Delete(collection);
    CloudDevice::Synchronize();
}

std::string CloudHelper::UnixSeconds(UtcTime time) {
    return std::to_string(std::chrono::floor<std::chrono::seconds>(time).time_since_epoch().count());
}
