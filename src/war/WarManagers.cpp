#include "war/WarManagers.h"

#include "util/Managers.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

WarFlowManager& War() {
    return *Managers::Instance()->WarFlowManager();
}

WarTileManager& Map() {
    return *Managers::Instance()->WarTileManager();
}

WarTokenManager& Units() {
    return *Managers::Instance()->WarTokenManager();
}

WarBattleManager& Battles() {
    return *Managers::Instance()->WarBattleManager();
}
