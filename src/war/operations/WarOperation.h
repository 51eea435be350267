#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "war/operations/WarOperationData.h"

#include <vector>

class OperationData;

// An operation's place on the war map, on which the camera centres, and what is to be found there as the
// story stands now.
class WarOperation : public Component {
public:
    static void Describe(Description<WarOperation>& description);

    const Ref<WarOperationData>& Data() const; // none where its file is broken
    // That of the story, or none in another story than its own.
    Ref<OperationData> GetOperationData() const;

    const std::vector<std::string>& GetIncludedTileNames() const { return Data()->includedTileNames; }
    const std::vector<WarSupplyLine>& GetSupplyLines() const { return Data()->supplyLines; }
    std::vector<WarTileData> GetTileData() const;
    std::vector<WarTokenData> GetEnemyTokens() const;
    std::vector<WarTokenData> GetPlayerCityTokens() const;
    std::vector<WarTokenData> GetEnemyCityTokens() const;

    std::vector<TileAllegianceChangeEvent> GetTileAllegianceChangeEvents() const;
    std::vector<WarStartBattleEvent> GetWarStartBattleEvents() const;
    std::vector<WarFlowEvent> GetWarFlowEvents() const;
    std::vector<TileUnitActionEvent> GetTileUnitActionEvents() const;

private:
    AssetPath warOperationData;
    mutable Ref<WarOperationData> data; // loaded when it is asked for
};
