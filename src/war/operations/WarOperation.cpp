#include "war/operations/WarOperation.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "platform/assets/Assets.h"
#include "war/operations/WarVariants.h"

static const ComponentClass<WarOperation> registration;

namespace {

std::vector<WarTokenData> ResolveUnits(const std::vector<ConditionalWarTokenData>& variants,
                                       const std::vector<ConditionalWarTokenData>& overrides) {
    return Resolve(variants, overrides, &ConditionalWarTokenData::tokens, &WarTokenData::startingTileName);
}

} // namespace

void WarOperation::Describe(Description<WarOperation>& description) {
    description.Fields<&WarOperation::warOperationData>();
}

const Ref<WarOperationData>& WarOperation::Data() const {
    if (!data)
        data = Assets::Load<WarOperationData>(warOperationData);
    return data;
}

Ref<OperationData> WarOperation::GetOperationData() const {
    return ArticyDataManager::Find<OperationData>(Data()->operationNameInDatabase);
}

std::vector<WarTileData> WarOperation::GetTileData() const {
    return Resolve(Data()->tileData, Data()->tileDataOverrides, &ConditionalWarTileData::tiles,
                   &WarTileData::tileName);
}

std::vector<WarTokenData> WarOperation::GetEnemyTokens() const {
    return ResolveUnits(Data()->enemyTokens, Data()->enemyTokenOverrides);
}

std::vector<WarTokenData> WarOperation::GetPlayerCityTokens() const {
    return ResolveUnits(Data()->playerCityTokens, Data()->playerCityTokenOverrides);
}

std::vector<WarTokenData> WarOperation::GetEnemyCityTokens() const {
    return ResolveUnits(Data()->enemyCityTokens, Data()->enemyCityTokenOverrides);
}

std::vector<TileAllegianceChangeEvent> WarOperation::GetTileAllegianceChangeEvents() const {
    return OpenEvents(Data()->tileAllegianceChangeEvents);
}

std::vector<WarStartBattleEvent> WarOperation::GetWarStartBattleEvents() const {
    return OpenEvents(Data()->onStartBattleEvents);
}

std::vector<WarFlowEvent> WarOperation::GetWarFlowEvents() const {
    return OpenEvents(Data()->warFlowEvents);
}

std::vector<TileUnitActionEvent> WarOperation::GetTileUnitActionEvents() const {
    return OpenEvents(Data()->tileUnitActionEvents);
}
