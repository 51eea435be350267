#pragma once

#include "online/cloud/RemoteConfigData.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"

#include <string>

class AffiliationsData;
class ProfileImagesData;

// Keeps the player's three records and their documents in step: it fills the records when somebody is signed
// in, and writes what changes, all changes of one fixed step together. It also unlocks what a profile can
// show.
class CloudDocumentManager : public Component {
public:
    enum Collections { None = 0, Accounts = 1, Profiles = 2, PublicUserData = 4, All = 7 };

    static void Describe(Description<CloudDocumentManager>& description);

    // Fills the records with the player's documents. An account without any begins with fresh ones.
    void Setup();
    void QueueSync() { collectionsToSync = All; }
    // What waits is written now.
    void Flush();

    // Subscribes the player's address to the news.
    void AddUserToMailingList();
    bool IsInitialUsernameSet() const;

    // At once for players with an account; for a guest it waits until he has one. Also script functions.
    void UnlockProfilePicture(std::string profilePictureId);
    void UnlockAffiliation(std::string affiliationId);
    void UnlockRewards(const RemoteConfigData::AchievementConfig& achievement);
    void UnlockWhatWaited();

    // The catalogues of what a profile can show.
    const Ref<ProfileImagesData>& ProfileImages() const { return profileImagesData; }
    const Ref<AffiliationsData>& Affiliations() const { return affiliationsData; }

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnFixedStep() override;
    void OnApplicationQuit() override;

private:
    void AccountDataOnChange() { collectionsToSync |= Accounts; }
    void ProfileDataOnChange() { collectionsToSync |= Profiles; }
    void PublicUserDataOnChange() { collectionsToSync |= PublicUserData; }
    Sequence SavePlayTimes();

    AssetPath profileImages;
    AssetPath affiliations;
    Ref<ProfileImagesData> profileImagesData;
    Ref<AffiliationsData> affiliationsData;
    int collectionsToSync = None;
};
