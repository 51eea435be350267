#pragma once

#include "platform/cloud/CloudServer.h"

#include <string>

// Fills the player's records from their documents. A value that is missing or has another form than expected
// reads as its default, and the rest still counts.
class DocumentReader {
public:
    static void SetUpAccount(const std::string& accountId, const CloudDocument& document);
    static void SetUpProfile(const CloudDocument& document);
    static void SetUpPublicUser(const CloudDocument& document);
};
