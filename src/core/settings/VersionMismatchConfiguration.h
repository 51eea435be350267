#pragma once

#include "platform/assets/DataAsset.h"

#include <string>
#include <vector>

// The versions of the game whose saves may not fit this one.
class VersionMismatchConfiguration : public DataAsset<VersionMismatchConfiguration> {
public:
    static void Describe(Description<VersionMismatchConfiguration>& description) {
        description.Field("mismatchedVersions", &VersionMismatchConfiguration::mismatchedVersions);
    }

    std::vector<std::string> mismatchedVersions;
};
