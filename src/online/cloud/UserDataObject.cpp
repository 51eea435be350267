#include "online/cloud/UserDataObject.h"

#include "online/cloud/CloudHelper.h"
#include "online/cloud/RemoteConfigData.h"

AccountData& UserDataObject::Account() {
    static AccountData account;
    return account;
}

ProfileData& UserDataObject::Profile() {
    static ProfileData profile;
    return profile;
}

PublicUserData& UserDataObject::PublicUser() {
    static PublicUserData publicUser;
    return publicUser;
}

void UserDataObject::SetEventsEnabled(bool isEnabled) {
    Account().EventsEnabled = Profile().EventsEnabled = PublicUser().EventsEnabled = isEnabled;
}

void UserDataObject::FullyResetUserData() {
    Account().Reset();
    Profile().Reset();
    PublicUser().Reset();
}

void UserDataObject::DeletePersonalData() {
    const UtcTime now = CloudHelper::GetCurrentTimestamp();
    Account().Setup({.accountId = Account().AccountId(),
                     .isInitialUsernameSet = Account().IsInitialUsernameSet(),
                     .lastLogin = now,
                     .createdAt = now},
                    now);
    Profile().Setup({.isAnonymous = Profile().IsAnonymous(),
                     .unlockedProfileImages = Profile().UnlockedProfileImages(),
                     .unlockedAffiliations = Profile().UnlockedAffiliations(),
                     .waitingForAccount = Profile().WaitingForAccount()},
                    now);
    PublicUser().Setup(
        {.username = PublicUser().Username(), .experience = RemoteConfigData::Profiles().startingExperience},
        now);
    OnDeletePersonalData().Raise();
}

Event<>& UserDataObject::OnDeletePersonalData() {
    static Event<> onDeletePersonalData;
    return onDeletePersonalData;
}
