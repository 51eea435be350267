#include "online/cloud/CloudDocumentManager.h"

#include "core/GameManager.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/accounts/MailingListHelper.h"
#include "online/cloud/CloudDocumentKeys.h"
#include "online/cloud/CloudHelper.h"
#include "online/cloud/DocumentReader.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/assets/Assets.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "util/Log.h"
#include "util/Managers.h"

static const ComponentClass<CloudDocumentManager> registration;
static const ManagerClass<CloudDocumentManager> slot;

namespace Keys = CloudDocumentKeys;

template <typename Config>
static std::vector<std::string> IdsOf(const std::vector<Config>& configs) {
    std::vector<std::string> ids;
    for (const Config& config : configs)
        ids.push_back(config.id);
    return ids;
}

static std::vector<std::string> ProfilePictures() {
    return IdsOf(Scenes::FindAll<CloudDocumentManager>().front()->ProfileImages()->ProfileImagesConfigs);
}

static std::vector<std::string> KnownAffiliations() {
    return IdsOf(Scenes::FindAll<CloudDocumentManager>().front()->Affiliations()->AffiliationConfigs);
}

void CloudDocumentManager::Describe(Description<CloudDocumentManager>& description) {
    description.Field("profileImagesData", &CloudDocumentManager::profileImages)
        .Field("affiliationsData", &CloudDocumentManager::affiliations);
}

void CloudDocumentManager::OnCreated() {
    profileImagesData = Assets::Load<ProfileImagesData>(profileImages);
    affiliationsData = Assets::Load<AffiliationsData>(affiliations);
    FunctionRegistry::Register(this, "UnlockProfilePicture", &CloudDocumentManager::UnlockProfilePicture,
                               {Means::OneOf("profile picture", &ProfilePictures)});
    FunctionRegistry::Register(this, "UnlockAffiliation", &CloudDocumentManager::UnlockAffiliation,
                               {Means::OneOf("affiliation", &KnownAffiliations)});
    UserDataObject::Account().OnChange.Add(this, &CloudDocumentManager::AccountDataOnChange);
    UserDataObject::Profile().OnChange.Add(this, &CloudDocumentManager::ProfileDataOnChange);
    UserDataObject::PublicUser().OnChange.Add(this, &CloudDocumentManager::PublicUserDataOnChange);
    UserDataObject::OnDeletePersonalData().Add(this, &CloudDocumentManager::QueueSync);
    CloudDevice::OnRenewing().Add(this, &CloudDocumentManager::Flush);
    CloudDevice::OnRenewed().Add(this, &CloudDocumentManager::Setup);
    SavePlayTimes();
}

Sequence CloudDocumentManager::SavePlayTimes() {
    while (true) {
        co_await Seconds(60.0);
        UserAnalyticsData::SavePlayTimeAnalyticsToPlayerPrefs();
    }
}

// --- from the documents

void CloudDocumentManager::Setup() {
    const std::string& id = CloudDevice::User().id;
    if (id.empty()) {
        Log::Error("accountId is missing");
        return;
    }
    const CloudDocument account = CloudHelper::Get(id, Keys::Accounts::collection);
    if (account.empty()) {
        UserDataObject::FullyResetUserData();
        collectionsToSync |= Accounts;
    }
    DocumentReader::SetUpAccount(id, account);
    DocumentReader::SetUpProfile(CloudHelper::Get(id, Keys::Profiles::collection));
    DocumentReader::SetUpPublicUser(CloudHelper::Get(id, Keys::PublicUserDocument::collection));
}

// --- to the documents

void CloudDocumentManager::OnFixedStep() {
    if (collectionsToSync != None && !GameManager::IsPaused())
        Flush();
}

// Also what changed while the game was paused.
void CloudDocumentManager::OnDestroyed() {
    Flush();
}

void CloudDocumentManager::OnApplicationQuit() {
    Flush();
}

void CloudDocumentManager::Flush() {
    const int collections = std::exchange(collectionsToSync, None);
    const std::string& id = UserDataObject::Account().AccountId();
    if (collections == None || id.empty() || id != CloudDevice::User().id)
        return;
    CloudHelper::WriteBatch batch;
    if (collections & Accounts)
        CloudHelper::BatchSet(batch, id, Keys::Accounts::collection,
                              UserDataObject::Account().ToDictionary());
    if (collections & Profiles)
        CloudHelper::BatchSet(batch, id, Keys::Profiles::collection,
                              UserDataObject::Profile().ToDictionary());
    if (collections & PublicUserData)
        CloudHelper::BatchSet(batch, id, Keys::PublicUserDocument::collection,
                              UserDataObject::PublicUser().ToDictionary());
    CloudHelper::CommitBatch(batch);
}

void CloudDocumentManager::AddUserToMailingList() {
    MailingListHelper::AddSubscriber("", CloudDevice::User().email);
    UserDataObject::Account().SetWantsToReceiveNews(true);
}

bool CloudDocumentManager::IsInitialUsernameSet() const {
    return UserDataObject::Account().IsInitialUsernameSet();
}

// --- what a profile can show

void CloudDocumentManager::UnlockProfilePicture(std::string profilePictureId) {
    ProfileData& profile = UserDataObject::Profile();
    if (profile.IsAnonymous())
        profile.KeepForAccount(profilePictureId);
    else if (const auto* entry = profileImagesData ? profileImagesData->Find(profilePictureId) : nullptr)
        profile.UnlockProfileImage(*entry);
    else
        Log::Error("Cant unlock profile picture with id: " + profilePictureId);
}

void CloudDocumentManager::UnlockAffiliation(std::string affiliationId) {
    ProfileData& profile = UserDataObject::Profile();
    if (profile.IsAnonymous())
        profile.KeepForAccount(affiliationId);
    else if (const auto* entry = affiliationsData ? affiliationsData->Find(affiliationId) : nullptr)
        profile.UnlockAffiliation(*entry);
    else
        Log::Error("Cant unlock affiliation with id: " + affiliationId);
}

void CloudDocumentManager::UnlockRewards(const RemoteConfigData::AchievementConfig& achievement) {
    for (const std::string& id : achievement.unlockProfilePictureIds)
        if (!id.empty())
            UnlockProfilePicture(id);
    for (const std::string& id : achievement.unlockAffiliationIds)
        if (!id.empty())
            UnlockAffiliation(id);
}

void CloudDocumentManager::UnlockWhatWaited() {
    if (UserDataObject::Profile().IsAnonymous())
        return;
    for (const std::string& id : UserDataObject::Profile().TakeWaitingForAccount())
        if (profileImagesData && profileImagesData->Find(id))
            UnlockProfilePicture(id);
        else
            UnlockAffiliation(id);
}
