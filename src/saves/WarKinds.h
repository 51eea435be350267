#pragma once

// The words that the rules of the war speak of. Saves keep their numbers, the story's scripts use their
// names.

enum class WarAllegiance { Player = 0, Enemy = 1, EmptySea = 2 };

enum class WarBattleType { Land = 0, Siege = 1, Naval = 2 };

enum class WarObjectiveState { Inactive = 0, Active = 1, Complete = 2 };

// What a unit can do on a tile.
enum class TokenActionType {
    None = 0,
    Move = 1,
    Fortify = 2,
    Swap = 3,
    SupportLandBattleAttackerFromSea = 4,
    SupportLandBattleDefenderFromSea = 5,
    SupportAttacker = 6,
    SupportDefender = 7,
    Overrun = 8,
    StartBattle = 9,
    Retreat = 10
};

enum class TokenAnimationType {
    Move = 0,
    BattleWin = 1,
    BattleLoss = 2,
    Retreat = 3,
    Overrun = 4,
    Swap = 5,
    Death = 6,
    Bombed = 7,
    Fortify = 8,
    BattleIdleEnter = 9,
    BattleIdleExit = 10,
    DealDamage = 11,
    InitiateBattle = 12,
    TakeDamage = 13,
    Vanish = 14,
    Paradrop = 15,
    NavalInvasion = 16,
    AirSupport = 17
};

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

enum class TileType { Land = 0, Sea = 1 };

enum class GroundType { Default = 0, Mountain = 1 };

enum class TileNavalBlockedBy { None = 0, Player = 1, Enemy = 2 };

// What the player can do on a tile.
enum class TileActionType {
    None = 0,
    Select = 1,
    Attack = 2,
    Swap = 3,
    Fortify = 4,
    Bomb = 5,
    Move = 6,
    Deploy = 7,
    Refund = 8,
    Support = 9,
    Overrun = 10,
    DeployParatrooper = 11,
    DeployMarine = 12,
    AirSupport = 13
};

// What scripts can change about a tile.
enum class WarTileStatChangeType {
    AntiAir = 0,
    CoastalArtillery = 1,
    FortLevel = 2,
    EnemyAirfield = 3,
    SupplyLineConnectionBroken = 4
};
