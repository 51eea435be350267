#include "war/tiles/PlayerTileActions.h"

#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitActions.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarTokenManager.h"

namespace {

TileActionType NameFor(TokenActionType action) {
    switch (action) {
    case TokenActionType::Move:
        return TileActionType::Move;
    case TokenActionType::Fortify:
        return TileActionType::Fortify;
    case TokenActionType::Swap:
        return TileActionType::Swap;
    case TokenActionType::SupportLandBattleAttackerFromSea:
    case TokenActionType::SupportLandBattleDefenderFromSea:
    case TokenActionType::SupportAttacker:
    case TokenActionType::SupportDefender:
        return TileActionType::Support;
    case TokenActionType::Overrun:
        return TileActionType::Overrun;
    case TokenActionType::StartBattle:
        return TileActionType::Attack;
    case TokenActionType::None:
    case TokenActionType::Retreat:
        break;
    }
    return TileActionType::None;
}

// Empty, or with a beaten unit of the enemy's.
bool IsOpenToLanding(const WarTile& tile) {
    const Ref<WarToken>& unit = tile.GetCurrentToken();
    return !unit || (!unit->IsCity() && unit->IsOrganizationDepleted() && unit->IsEnemys());
}

TileActionType OnDuringDeployment(const WarTile& tile) {
    const Ref<WarToken>& unit = tile.GetCurrentToken();
    if (unit && unit->IsRefundable())
        return TileActionType::Refund;
    return !unit && PlayerTileActions::IsDeployable(tile) ? TileActionType::Deploy : TileActionType::None;
}

void CommitDuringDeployment(const Ref<WarTile>& tile) {
    const Ref<WarToken> unit = tile->GetCurrentToken();
    if (War().CanDeploySelectedUnitToTile(*tile)) {
        WarDeployment::DeployToken(War().GetUnitTypeToDeploy(), tile);
        WarScreen::Play(WarScreen::Sound::War_UnitPlacement);
    } else if (unit && unit->IsRefundable()) {
        WarScreen::News(unit, "Refunded!");
        UnitActions::TakeBack(*unit);
        WarScreen::UnitRefunded();
        WarScreen::DropSelection();
    }
}

// Nobody is hit: the ground is given up.
void BombTile(WarTile& tile) {
    WarScreen::LookAtOrder(&tile);
    Units().DeselectAllTokens();
    War().SpendActionPoints(1);
    War().StartPlayerAirStrikeCooldown();
    tile.SetTileAllegiance(WarAllegiance::Player, true);
    WarScreen::Play(WarScreen::Sound::War_UnitBomb);
    Units().ToggleBombingMode(false);
    WarScreen::RefreshCities();
}

} // namespace

bool PlayerTileActions::IsDeployable(const WarTile& tile) {
    const Ref<WarUnitTypeData>& type = War().GetUnitTypeToDeploy();
    const Ref<WarToken>& unit = tile.GetCurrentToken();
    if ((unit && unit->IsCity()) || !type || !type->CanMoveToTileType(tile.GetTileType()))
        return false;
    const bool isOpen = tile.IsHeldBy(WarAllegiance::Player) || tile.IsHeldBy(WarAllegiance::EmptySea);
    if (War().GetWarState() == WarFlowManager::WarState::InitialDeployment)
        return tile.IsInitialDeploymentTile() && isOpen;
    return War().GetWarState() == WarFlowManager::WarState::Reinforcement && tile.IsReinforcementTile() &&
           isOpen;
}

bool PlayerTileActions::CanDropParatrooper(const WarTile& tile) {
    return Units().IsInParatrooperMode() && tile.IsLand() && !tile.IsInAntiAirProtection() &&
           IsOpenToLanding(tile);
}

bool PlayerTileActions::CanLandMarine(const WarTile& tile) {
    return Units().IsInNavalInvasionMode() && tile.IsShoreTile() && !tile.IsNavalInvasionBlocked() &&
           IsOpenToLanding(tile);
}

bool PlayerTileActions::CanBomb(const WarTile& tile) {
    if (const Ref<WarToken>& unit = tile.GetCurrentToken())
        return unit->IsBombableByPlayer();
    return Units().IsInBombingMode() && tile.IsLand() && tile.IsHeldBy(WarAllegiance::Enemy) &&
           !tile.IsInAntiAirProtection();
}

TileActionType PlayerTileActions::On(const WarTile& tile) {
    const Ref<WarToken>& unit = tile.GetCurrentToken();
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    if (CanDropParatrooper(tile))
        return TileActionType::DeployParatrooper;
    if (CanLandMarine(tile))
        return TileActionType::DeployMarine;
    if (War().IsDeploying())
        return OnDuringDeployment(tile);
    if (unit && unit->IsAirSupportableByPlayer())
        return TileActionType::AirSupport;
    if (!selected && unit && unit->IsPlayers() && unit->TakesOrders())
        return TileActionType::Select;
    if (CanBomb(tile))
        return TileActionType::Bomb;
    return selected ? NameFor(selected->GetAvailableActionToTile(tile).actionType) : TileActionType::None;
}

void PlayerTileActions::Commit(const Ref<WarTile>& tile) {
    const Ref<WarToken> unit = tile->GetCurrentToken();
    const Ref<WarToken> selected = Units().GetSelectedWarToken();
    if (tile->IsLocked() || War().IsShowingEndWarFragmentButton() || War().IsDisplayingEnemyMoves())
        return;
    if (War().IsDeploying())
        CommitDuringDeployment(tile);
    else if (CanDropParatrooper(*tile))
        WarDeployment::DeployParatrooper(tile, WarAllegiance::Player);
    else if (CanLandMarine(*tile))
        WarDeployment::DeployMarine(tile);
    else if (CanBomb(*tile))
        unit ? UnitActions::Bomb(*unit) : BombTile(*tile);
    else if (unit && unit->IsAirSupportableByPlayer())
        UnitActions::AirSupport(*unit);
    else if (selected && selected->IsTileMovable(*tile))
        selected->ExecuteAction(selected->GetAvailableActionToTile(*tile));
    else if (unit && unit->IsSelectable())
        Units().SelectToken(unit);
    else if (unit && unit->IsPlayers() && !unit->TakesOrders() && !Units().IsInAnyMode())
        WarScreen::ExplainEffect(unit, unit->IsBlockaded() ? WarTokenStatusEffectType::Blockaded
                                                           : WarTokenStatusEffectType::MovementLocked);
}
