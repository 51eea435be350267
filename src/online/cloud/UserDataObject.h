#pragma once

#include "online/cloud/AccountData.h"
#include "online/cloud/ProfileData.h"
#include "online/cloud/PublicUserData.h"

// The records of the player, the same objects for the whole run: listen to them once.
class UserDataObject {
public:
    static AccountData& Account();
    static ProfileData& Profile();
    static PublicUserData& PublicUser();

    static void SetEventsEnabled(bool isEnabled);
    static void FullyResetUserData();
    // All but the name and what was unlocked for the profile.
    static void DeletePersonalData();
    static Event<>& OnDeletePersonalData();
};
