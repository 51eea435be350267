#pragma once

#include "platform/assets/DataAsset.h"

#include <functional>
#include <string>
#include <vector>

class Texture;

// The pictures among which players choose the one of their profile.
class ProfileImagesData : public DataAsset<ProfileImagesData> {
public:
    struct ProfileImageConfig {
        std::string id; // stored in profiles: it never changes
        std::string imagePath;
        std::string title;
        std::string subtitle;
        bool isDefault = false; // there without being unlocked

        static void Describe(Description<ProfileImageConfig>& description);
    };
    using OnLoad = std::function<void(Ref<Texture>)>;

    static void Describe(Description<ProfileImagesData>& description);

    const ProfileImageConfig* Find(const std::string& id) const;
    void LoadProfileImage(const std::string& id, const OnLoad& onLoad) const;
    void LoadProfileImage(const ProfileImageConfig& config, const OnLoad& onLoad) const;

    std::vector<ProfileImageConfig> ProfileImagesConfigs;
};
