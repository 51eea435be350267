#include "online/cloud/ProfileData.h"

#include "online/cloud/CloudDocumentKeys.h"
#include "online/cloud/CloudHelper.h"
#include "platform/device/Device.h"

#include <nlohmann/json.hpp>

#include <algorithm>

void ProfileData::Setup(Values stored, UtcTime storedLastUpdated) {
    values = std::move(stored);
    lastUpdated = storedLastUpdated;
    Raise(OnSetup);
}

void ProfileData::Reset() {
    values = {};
    lastUpdated = CloudHelper::GetCurrentTimestamp();
    Raise(OnReset);
}

nlohmann::ordered_json ProfileData::ToDictionary() const {
    using namespace CloudDocumentKeys;
    using Json = nlohmann::ordered_json;
    Json pictures = Json::object();
    for (const UnlockedProfileImage& picture : values.unlockedProfileImages)
        pictures[picture.ProfilePictureId] = {{Profiles::unlockedProfilePictureAt, picture.UnlockedAt}};
    Json affiliations = Json::object();
    for (const UnlockedAffiliation& affiliation : values.unlockedAffiliations)
        affiliations[affiliation.AffiliationId] = {{Profiles::unlockedAffiliationAt, affiliation.UnlockedAt}};
    Json stores = Json::object();
    for (const auto& [store, account] : values.achievementsSyncStoreIds)
        stores[store] = account;
    Json waiting = Json::object();
    for (const std::string& id : values.waitingForAccount)
        waiting[id] = true;
    return {{Profiles::gameVersion, Device::ApplicationVersion()},
            {Profiles::isAnonymous, values.isAnonymous},
            {Profiles::isKastmoorOrriskModeUnlocked, values.isKastmoorOrriskModeUnlocked},
            {Profiles::isVexlaOrriskModeUnlocked, values.isVexlaOrriskModeUnlocked},
            {Profiles::achievementsSyncStoreIds, std::move(stores)},
            {Profiles::unlockedProfilePictures, std::move(pictures)},
            {Profiles::unlockedAffiliations, std::move(affiliations)},
            {Profiles::waitingForAccount, std::move(waiting)},
            {lastUpdatedKey, TimeValue(lastUpdated)}};
}

bool ProfileData::IsProfileImageUnlocked(const std::string& id) const {
    return std::ranges::find(values.unlockedProfileImages, id, &UnlockedProfileImage::ProfilePictureId) !=
           values.unlockedProfileImages.end();
}

bool ProfileData::IsAffiliationUnlocked(const std::string& id) const {
    return std::ranges::find(values.unlockedAffiliations, id, &UnlockedAffiliation::AffiliationId) !=
           values.unlockedAffiliations.end();
}

void ProfileData::UnlockProfileImage(const ProfileImagesData::ProfileImageConfig& config) {
    if (IsProfileImageUnlocked(config.id))
        return;
    values.unlockedProfileImages.push_back(
        {config.id, CloudHelper::UnixSeconds(CloudHelper::GetCurrentTimestamp())});
    NoteChange();
    Raise(OnUnlockProfileImage, config);
}

void ProfileData::UnlockAffiliation(const AffiliationsData::AffiliationConfig& config) {
    if (IsAffiliationUnlocked(config.id))
        return;
    values.unlockedAffiliations.push_back(
        {config.id, CloudHelper::UnixSeconds(CloudHelper::GetCurrentTimestamp())});
    NoteChange();
    Raise(OnUnlockAffiliation, config);
}

void ProfileData::KeepForAccount(const std::string& id) {
    if (values.waitingForAccount.insert(id).second)
        NoteChange();
}

std::set<std::string> ProfileData::TakeWaitingForAccount() {
    const std::set<std::string> waiting = values.waitingForAccount;
    Change(values.waitingForAccount, {});
    return waiting;
}
