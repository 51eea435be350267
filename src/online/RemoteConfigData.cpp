#include "online/RemoteConfigData.h"

const RemoteConfigData::ProfileConfig& RemoteConfigData::Profiles() {
    static const ProfileConfig profiles;
    return profiles;
}
