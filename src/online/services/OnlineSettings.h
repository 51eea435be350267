#pragma once

#include "platform/assets/DataAsset.h"

#include <string>

// Where the game may send something: assets/settings/Online.xml. What is empty is asked for nothing.
class OnlineSettings : public DataAsset<OnlineSettings> {
public:
    static void Describe(Description<OnlineSettings>& description);
    static const OnlineSettings& Instance();

    // Https, or this machine's own: nothing else may get what players send.
    static bool IsSafe(const std::string& address);

    std::string server;
    std::string analytics;
    std::string analyticsKey;
    std::string mailingList;
    std::string mailingListId;
    std::string mailingListKey;
    std::string newsFeed;
    std::string versionFeed;
    std::string privacyPolicy;
};
