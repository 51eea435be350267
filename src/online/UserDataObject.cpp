#include "online/UserDataObject.h"

ProfileData& UserDataObject::Profile() {
    static ProfileData profile;
    return profile;
}

PublicUserData& UserDataObject::PublicUser() {
    static PublicUserData publicUser;
    return publicUser;
}
