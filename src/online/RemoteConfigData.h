#pragma once

// What the maker can change in a game that is already on the players' devices.
class RemoteConfigData {
public:
    struct ProfileConfig {
        int storyFragmentFinishExperienceReward = 0;
        int prologueTimelineExperienceReward = 0;
    };

    static const ProfileConfig& Profiles();
};
