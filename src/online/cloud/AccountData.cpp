#include "online/cloud/AccountData.h"

#include "online/cloud/CloudDocumentKeys.h"
#include "online/cloud/CloudHelper.h"

#include <nlohmann/json.hpp>

void AccountData::Setup(Values stored, UtcTime storedLastUpdated) {
    values = std::move(stored);
    lastUpdated = storedLastUpdated;
    Raise(OnSetup);
}

void AccountData::Reset() {
    lastUpdated = CloudHelper::GetCurrentTimestamp();
    values = {.lastLogin = lastUpdated, .createdAt = lastUpdated};
    Raise(OnReset);
}

nlohmann::ordered_json AccountData::ToDictionary() const {
    using namespace CloudDocumentKeys;
    return {{Accounts::isAdmin, values.isAdmin},
            {Accounts::wantsToReceiveNews, values.wantsToReceiveNews},
            {Accounts::isInitialUsernameSet, values.isInitialUsernameSet},
            {Accounts::createdAt, TimeValue(values.createdAt)},
            {Accounts::lastLogin, TimeValue(values.lastLogin)},
            {lastUpdatedKey, TimeValue(lastUpdated)}};
}
