#pragma once

#include "saves/WarSaveData.h"
#include "war/operations/WarEventData.h"

#include <algorithm>
#include <vector>

class WarTile;
class WarToken;

// The events that wait on one tile. One-time ones are remembered once they have happened.
class WarTileEvents {
public:
    template <typename Event>
    struct Waiting {
        bool IsExecuted(const Event& event) const { return std::ranges::count(executed, event) > 0; }

        std::vector<Event> events;
        std::vector<Event> executed;
    };

    void OnAllegianceChanged(WarTile& tile);
    void OnBattleStarted(WarTile& tile);
    void OnUnitAction(const WarToken& unit, TokenActionType action);

    // Those of an earlier phase. Without any the tile keeps what it knows.
    void Restore(const WarSaveData& saved);
    void AddTo(WarSaveData& saved) const;
    void Forget(); // what has happened

    Waiting<TileAllegianceChangeEvent> allegianceChanges;
    Waiting<WarStartBattleEvent> battleStarts;
    Waiting<TileUnitActionEvent> unitActions;
};
