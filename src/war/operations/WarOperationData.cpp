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
    using Self = WarOperationData;
    description
        .Fields<&Self::operationNameInDatabase, &Self::includedTileNames, &Self::supplyLines, &Self::tileData,
                &Self::tileAllegianceChangeEvents, &Self::warFlowEvents, &Self::onStartBattleEvents,
                &Self::tileUnitActionEvents, &Self::enemyTokens, &Self::playerCityTokens,
                &Self::enemyCityTokens, &Self::tileDataOverrides, &Self::enemyTokenOverrides,
                &Self::playerCityTokenOverrides, &Self::enemyCityTokenOverrides>();
}
