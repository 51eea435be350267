#include "war/WarManagers.h"

#include "core/startup/Managers.h"
#include "war/WarBattleManager.h"
#include "war/WarFlowManager.h"
#include "war/WarTileManager.h"
#include "war/WarTokenManager.h"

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
