#pragma once

#include "platform/assets/DataAsset.h"

#include <string>
#include <vector>

// The versions of the game whose saves may not fit this one.
class VersionMismatchConfiguration : public DataAsset<VersionMismatchConfiguration> {
public:
    static void Describe(Description<VersionMismatchConfiguration>& description) {
        description.Fields<&VersionMismatchConfiguration::mismatchedVersions>();
    }

    std::vector<std::string> mismatchedVersions;
};
