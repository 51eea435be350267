#pragma once

#include "online/cloud/AffiliationsData.h"
#include "online/cloud/ProfileImagesData.h"
#include "online/cloud/UserRecord.h"

#include <nlohmann/json_fwd.hpp>

#include <map>
#include <set>
#include <string>
#include <vector>

// What the player has unlocked, for nobody else to see.
class ProfileData : public UserRecord {
public:
    struct UnlockedProfileImage {
        std::string ProfilePictureId;
        std::string UnlockedAt; // Unix seconds
    };
    struct UnlockedAffiliation {
        std::string AffiliationId;
        std::string UnlockedAt;
    };
    struct Values {
        bool isAnonymous = true;
        bool isKastmoorOrriskModeUnlocked = false;
        bool isVexlaOrriskModeUnlocked = false;
        // The store account with which achievements were last synchronised, by store.
        std::map<std::string, std::string> achievementsSyncStoreIds = {};
        std::vector<UnlockedProfileImage> unlockedProfileImages = {};
        std::vector<UnlockedAffiliation> unlockedAffiliations = {};
        std::set<std::string> waitingForAccount = {}; // ids of both
    };

    void Setup(Values stored, UtcTime storedLastUpdated);
    void Reset();
    nlohmann::ordered_json ToDictionary() const;

    // Once each; a second time changes nothing.
    void UnlockProfileImage(const ProfileImagesData::ProfileImageConfig& config);
    void UnlockAffiliation(const AffiliationsData::AffiliationConfig& config);
    bool IsProfileImageUnlocked(const std::string& id) const;
    bool IsAffiliationUnlocked(const std::string& id) const;
    // What a guest unlocks.
    void KeepForAccount(const std::string& id);
    const std::set<std::string>& WaitingForAccount() const { return values.waitingForAccount; }
    std::set<std::string> TakeWaitingForAccount();

    bool IsAnonymous() const { return values.isAnonymous; }
    void SetIsAnonymous(bool value) { Change(values.isAnonymous, value); }
    // Who has finished a story once may play it in its Orrisk mode.
    bool IsKastmoorOrriskModeUnlocked() const { return values.isKastmoorOrriskModeUnlocked; }
    void SetIsKastmoorOrriskModeUnlocked(bool value) { Change(values.isKastmoorOrriskModeUnlocked, value); }
    bool IsVexlaOrriskModeUnlocked() const { return values.isVexlaOrriskModeUnlocked; }
    void SetIsVexlaOrriskModeUnlocked(bool value) { Change(values.isVexlaOrriskModeUnlocked, value); }

    // In the order of unlocking.
    const std::vector<UnlockedProfileImage>& UnlockedProfileImages() const {
        return values.unlockedProfileImages;
    }
    const std::vector<UnlockedAffiliation>& UnlockedAffiliations() const {
        return values.unlockedAffiliations;
    }

    Event<const ProfileImagesData::ProfileImageConfig&> OnUnlockProfileImage;
    Event<const AffiliationsData::AffiliationConfig&> OnUnlockAffiliation;

private:
    Values values;
};
