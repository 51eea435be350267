#include "online/cloud/DocumentReader.h"

#include "online/cloud/CloudDocumentKeys.h"
#include "online/cloud/CloudHelper.h"
#include "online/cloud/UserDataObject.h"

namespace {

using namespace CloudDocumentKeys;

constexpr std::size_t longestText = 200; // bytes

template <typename T>
T Read(const CloudDocument& document, const char* key, T missing) {
    const auto found = document.is_object() ? document.find(key) : document.end();
    if (found == document.end())
        return missing;
    if constexpr (std::is_same_v<T, bool>)
        return found->is_boolean() ? found->template get<bool>() : missing;
    else if constexpr (std::is_arithmetic_v<T>)
        return found->is_number_integer() ? found->template get<T>() : missing;
    else
        return found->is_string() ? found->template get<T>() : missing;
}

// The game writes short ones only. Drawing what somebody else may have put there could take a minute.
std::string ReadText(const CloudDocument& document, const char* key) {
    const auto text = Read<std::string>(document, key, "");
    return text.size() <= longestText ? text : "";
}

UtcTime ReadTime(const CloudDocument& document, const char* key) {
    const long long now = TimeValue(CloudHelper::GetCurrentTimestamp());
    return UtcTime(std::chrono::milliseconds(Read(document, key, now)));
}

const CloudDocument& ReadObject(const CloudDocument& document, const char* key) {
    static const CloudDocument none = CloudDocument::object();
    const auto found = document.find(key);
    return found != document.end() && found->is_object() ? *found : none;
}

} // namespace

void DocumentReader::SetUpAccount(const std::string& accountId, const CloudDocument& document) {
    UserDataObject::Account().Setup(
        {.accountId = accountId,
         .isAdmin = Read(document, Accounts::isAdmin, false),
         .wantsToReceiveNews = Read(document, Accounts::wantsToReceiveNews, false),
         .isInitialUsernameSet = Read(document, Accounts::isInitialUsernameSet, false),
         .lastLogin = ReadTime(document, Accounts::lastLogin),
         .createdAt = ReadTime(document, Accounts::createdAt)},
        ReadTime(document, lastUpdatedKey));
}

void DocumentReader::SetUpProfile(const CloudDocument& document) {
    ProfileData::Values values{
        .isAnonymous = Read(document, Profiles::isAnonymous, true),
        .isKastmoorOrriskModeUnlocked = Read(document, Profiles::isKastmoorOrriskModeUnlocked, false),
        .isVexlaOrriskModeUnlocked = Read(document, Profiles::isVexlaOrriskModeUnlocked, false)};
    for (const auto& [store, account] : ReadObject(document, Profiles::achievementsSyncStoreIds).items())
        if (account.is_string())
            values.achievementsSyncStoreIds[store] = account.get<std::string>();
    for (const auto& [id, picture] : ReadObject(document, Profiles::unlockedProfilePictures).items())
        values.unlockedProfileImages.push_back({id, ReadText(picture, Profiles::unlockedProfilePictureAt)});
    for (const auto& [id, affiliation] : ReadObject(document, Profiles::unlockedAffiliations).items())
        values.unlockedAffiliations.push_back({id, ReadText(affiliation, Profiles::unlockedAffiliationAt)});
    for (const auto& [id, value] : ReadObject(document, Profiles::waitingForAccount).items())
        values.waitingForAccount.insert(id);
    UserDataObject::Profile().Setup(std::move(values), ReadTime(document, lastUpdatedKey));
}

void DocumentReader::SetUpPublicUser(const CloudDocument& document) {
    using Keys = PublicUserDocument;
    PublicUserData::Values values{.username = ReadText(document, Keys::username),
                                  .experience = Read(document, Keys::experience, 0),
                                  .profilePictureId = ReadText(document, Keys::profilePictureId),
                                  .affiliationId = ReadText(document, Keys::affiliationId)};
    for (const auto& [id, achievement] : ReadObject(document, Keys::unlockedAchievements).items())
        values.unlockedAchievements.push_back({id, ReadText(achievement, Keys::unlockedAt)});
    for (const auto& [time, activity] : ReadObject(document, Keys::recentActivities).items())
        values.recentActivities.push_back(
            {time, ReadText(activity, Keys::activityTitle), ReadText(activity, Keys::activitySubtitle),
             ReadText(activity, Keys::activityImageName), ReadText(activity, Keys::activityImagePath)});
    UserDataObject::PublicUser().Setup(std::move(values), ReadTime(document, lastUpdatedKey));
}
