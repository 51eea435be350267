#pragma once

#include "platform/assets/DataAsset.h"

#include <functional>
#include <string>
#include <vector>

class Texture;

// The affiliations among which players choose the one of their profile.
class AffiliationsData : public DataAsset<AffiliationsData> {
public:
    struct AffiliationConfig {
        std::string id; // stored in profiles: it never changes
        std::string imagePath;
        std::string title;
        bool isDefault = false; // there without being unlocked

        static void Describe(Description<AffiliationConfig>& description);
    };
    using OnLoad = std::function<void(Ref<Texture>)>;

    static void Describe(Description<AffiliationsData>& description);

    const AffiliationConfig* Find(const std::string& id) const;
    void LoadAffiliationImage(const std::string& id, const OnLoad& onLoad) const;
    void LoadAffiliationImage(const AffiliationConfig& config, const OnLoad& onLoad) const;

    std::vector<AffiliationConfig> AffiliationConfigs;
};
