#pragma once

#include "saves/WarKinds.h"

#include <string>
#include <vector>

// The state of the war mode in a save. Its fields are written to files in this order.
struct WarSaveData {
    struct WarTokenSaveData {
        std::string guid;
        std::string unitTypeName;
        std::string tileName;
        WarAllegiance allegiance{};
        int remainingOrganization = 0;
        float rotation = 0.0f; // degrees about the vertical axis
        bool isDeployedWithInstruction = false;
        std::vector<WarTokenStatusEffectType> tokenStatusEffects;
    };

    struct WarBattleSaveData {
        WarBattleType battleType{};
        std::string attackerGuid;
        std::string defenderGuid;
        std::vector<std::string> attackersSupportersGuid;
        std::vector<std::string> defendersSupportersGuid;
    };

    struct WarObjectiveSaveData {
        std::string objectiveDataName;
        WarObjectiveState state{};
    };

    struct WarTileSaveData {
        struct LevelChange {
            int level = 0;
        };
        struct StateChange {
            bool state = false;
        };

        WarAllegiance allegiance{};
        std::string tileName;
        std::vector<LevelChange> fortLevelChanges;
        std::vector<StateChange> coastalArtilleryChanges;
        std::vector<StateChange> antiAirChanges;
        std::vector<StateChange> enemyAirFieldChanges;
        std::vector<StateChange> supplyLineConnectionBrokenChanges;
    };

    struct TileAllegianceChangeSaveData {
        std::string tileName;
        std::string storyFragmentNameInDatabase;
        WarAllegiance onAllegianceChangedTo{};
    };

    struct WarStartBattleEventSaveData {
        std::string tileName;
        std::string storyFragmentNameInDatabase;
    };

    struct WarCountSaveData {
        std::string variableName;
        int value = 0;
    };

    std::string warFragmentName;
    std::vector<WarTokenSaveData> warTokenSaveData;
    std::vector<WarBattleSaveData> warBattleSaveData;
    std::vector<WarObjectiveSaveData> warObjectiveSaveData;
    std::vector<WarTileSaveData> warTileSaveData;
    std::vector<TileAllegianceChangeSaveData> tileAllegianceChangeSaveData;
    std::vector<WarStartBattleEventSaveData> warStartBattleEventSaveData;
    std::string begunWarFragmentName; // the phase that was begun last, and the story's counts before it
    std::vector<WarCountSaveData> warCountSaveData;
};
