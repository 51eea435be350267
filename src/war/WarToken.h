#pragma once

#include "platform/scene/Component.h"

// A unit on the war map.
class WarToken : public Component {
public:
    enum class WarAllegiance { Player = 0, Enemy = 1, EmptySea = 2 };

    enum class WarTokenStatusEffectType {
        Fortify = 0,
        Bombed = 1,
        DepletedOrganization = 2,
        MovementLocked = 3,
        CoastalArtilleryFire = 4,
        Blockading = 5,
        Blockaded = 6,
        MarineInvasionCount = 7,
        IncreasedAttack = 8,
        IncreasedDefence = 9,
        IncreasedLandSupport = 10,
        IncreasedNavalSupport = 11,
        DecreasedAttack = 12,
        DecreasedDefence = 13,
        DecreasedLandSupport = 14,
        DecreasedNavalSupport = 15,
        AirSupported = 16
    };

    // Takes it out of play.
    virtual void Kill(bool deadInAction) = 0;
};
