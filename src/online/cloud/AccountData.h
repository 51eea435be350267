#pragma once

#include "online/cloud/UserRecord.h"

#include <nlohmann/json_fwd.hpp>

#include <string>

// The player's account, a guest's too.
class AccountData : public UserRecord {
public:
    struct Values {
        std::string accountId = {};
        bool isAdmin = false;
        bool wantsToReceiveNews = false;
        bool isInitialUsernameSet = false;
        UtcTime lastLogin{};
        UtcTime createdAt{};
    };

    void Setup(Values stored, UtcTime storedLastUpdated);
    void Reset();
    nlohmann::ordered_json ToDictionary() const;

    const std::string& AccountId() const { return values.accountId; }
    bool IsAvailable() const { return !values.accountId.empty(); }
    UtcTime CreatedAt() const { return values.createdAt; }

    bool IsAdmin() const { return values.isAdmin; }
    bool WantsToReceiveNews() const { return values.wantsToReceiveNews; }
    void SetWantsToReceiveNews(bool value) { Change(values.wantsToReceiveNews, value); }
    // The player has chosen a profile name once.
    bool IsInitialUsernameSet() const { return values.isInitialUsernameSet; }
    void SetIsInitialUsernameSet(bool value) { Change(values.isInitialUsernameSet, value); }
    UtcTime LastLogin() const { return values.lastLogin; }
    void SetLastLogin(UtcTime value) { Change(values.lastLogin, value); }

private:
    Values values;
};
