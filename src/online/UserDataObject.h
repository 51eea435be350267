#pragma once

#include "online/ProfileData.h"
#include "online/PublicUserData.h"

// The records of the player. They live in memory as long as nobody can sign in.
class UserDataObject {
public:
    static ProfileData& Profile();
    static PublicUserData& PublicUser();
};
