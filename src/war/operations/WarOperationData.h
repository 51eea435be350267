#pragma once

#include "platform/assets/DataAsset.h"
#include "war/lines/WarSupplyLine.h"
#include "war/operations/WarEventData.h"
#include "war/tiles/WarTileData.h"
#include "war/units/WarTokenData.h"

#include <string>
#include <vector>

// An operation on the map: its tiles, how they start, the units on them and what happens there.
//
// Each list has variants, and the first whose condition holds counts. The overrides that hold are laid over
// it.
class WarOperationData : public DataAsset<WarOperationData> {
public:
    static void Describe(Description<WarOperationData>& description);

    std::string operationNameInDatabase;
    std::vector<std::string> includedTileNames;
    std::vector<WarSupplyLine> supplyLines;
    std::vector<ConditionalWarTileData> tileData;
    std::vector<ConditionalTileAllegianceChangeEvent> tileAllegianceChangeEvents;
    std::vector<ConditionalWarFlowEvent> warFlowEvents;
    std::vector<ConditionalWarStartBattleEvent> onStartBattleEvents;
    std::vector<ConditionalTileUnitActionEvent> tileUnitActionEvents;
    std::vector<ConditionalWarTokenData> enemyTokens;
    std::vector<ConditionalWarTokenData> playerCityTokens;
    std::vector<ConditionalWarTokenData> enemyCityTokens;
    std::vector<ConditionalWarTileData> tileDataOverrides;
    std::vector<ConditionalWarTokenData> enemyTokenOverrides;
    std::vector<ConditionalWarTokenData> playerCityTokenOverrides;
    std::vector<ConditionalWarTokenData> enemyCityTokenOverrides;
};
