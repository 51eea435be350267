#include "war/operations/WarOperationData.h"

#include "narrative/StoryFiles.h"
#include "war/WarNames.h"

static const StoryFiles files("war", &StoryFiles::Read<WarOperationData>,
                              {{"operationNameInDatabase", Means::Record("Operation")},
                               {"condition", Means::Condition},
                               {"instruction", Means::Instruction},
                               {"storyFragmentNameInDatabase", Means::Record("Conversation Decision")},
                               {"includedTileNames", WarNames::Tile},
                               {"tileName", WarNames::Tile, "includedTileNames"},
                               {"tileNames", WarNames::Tile, "includedTileNames"},
                               {"startingTileName", WarNames::Tile, "includedTileNames"},
                               {"unitType", WarNames::Unit, "", "", "startingTileName"}});

void WarOperationData::Describe(Description<WarOperationData>& description) {
    description.Field("operationNameInDatabase", &WarOperationData::operationNameInDatabase)
        .Field("includedTileNames", &WarOperationData::includedTileNames)
        .Field("supplyLines", &WarOperationData::supplyLines)
        .Field("tileData", &WarOperationData::tileData)
        .Field("tileAllegianceChangeEvents", &WarOperationData::tileAllegianceChangeEvents)
        .Field("warFlowEvents", &WarOperationData::warFlowEvents)
        .Field("onStartBattleEvents", &WarOperationData::onStartBattleEvents)
        .Field("tileUnitActionEvents", &WarOperationData::tileUnitActionEvents)
        .Field("enemyTokens", &WarOperationData::enemyTokens)
        .Field("playerCityTokens", &WarOperationData::playerCityTokens)
        .Field("enemyCityTokens", &WarOperationData::enemyCityTokens)
        .Field("tileDataOverrides", &WarOperationData::tileDataOverrides)
        .Field("enemyTokenOverrides", &WarOperationData::enemyTokenOverrides)
        .Field("playerCityTokenOverrides", &WarOperationData::playerCityTokenOverrides)
        .Field("enemyCityTokenOverrides", &WarOperationData::enemyCityTokenOverrides);
}
