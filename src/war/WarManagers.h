#pragma once

class WarBattleManager;
class WarFlowManager;
class WarTileManager;
class WarTokenManager;

// The scene's managers, for those who act while a war goes on. Whoever may run without one asks Managers.
WarFlowManager& War();
WarTileManager& Map();
WarTokenManager& Units();
WarBattleManager& Battles();
