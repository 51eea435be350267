#include "war/tiles/PlayerTileActions.h"

#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitActions.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarTokenManager.h"

#include <functional>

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

void Deploy(const Ref<WarTile>& tile) {
    WarDeployment::DeployToken(War().GetUnitTypeToDeploy(), tile);
    WarScreen::Play(WarScreen::Sound::War_UnitPlacement);
}

void Refund(const Ref<WarToken>& unit) {
    WarScreen::News(unit, "Refunded!");
    UnitActions::TakeBack(*unit);
    WarScreen::UnitRefunded();
    WarScreen::DropSelection();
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

void ExplainWhyHeld(const Ref<WarToken>& unit) {
    WarScreen::ExplainEffect(unit, unit->IsBlockaded() ? WarTokenStatusEffectType::Blockaded
                                                       : WarTokenStatusEffectType::MovementLocked);
}

// What a click on a tile does, and its name in the note there.
struct Offer {
    TileActionType name = TileActionType::None;
    std::function<void()> accept = [] {};
};

Offer OfferOn(const Ref<WarTile>& tile) {
    using Type = TileActionType;
    const Ref<WarToken> unit = tile->GetCurrentToken();
    const Ref<WarToken> selected = Units().GetSelectedWarToken();
    if (tile->IsLocked() || War().IsShowingEndWarFragmentButton() || War().IsDisplayingEnemyMoves())
        return {};
    if (War().CanDeploySelectedUnitToTile(*tile))
        return {Type::Deploy, [=] { Deploy(tile); }};
    if (unit && unit->IsRefundable())
        return {Type::Refund, [=] { Refund(unit); }};
    if (PlayerTileActions::CanDropParatrooper(*tile))
        return {Type::DeployParatrooper,
                [=] { WarDeployment::DeployParatrooper(tile, WarAllegiance::Player); }};
    if (PlayerTileActions::CanLandMarine(*tile))
        return {Type::DeployMarine, [=] { WarDeployment::DeployMarine(tile); }};
    if (PlayerTileActions::CanBomb(*tile))
        return {Type::Bomb, [=] { unit ? UnitActions::Bomb(*unit) : BombTile(*tile); }};
    if (unit && unit->IsAirSupportableByPlayer())
        return {Type::AirSupport, [=] { UnitActions::AirSupport(*unit); }};
    if (War().IsDeploying() || Units().IsInAnyMode())
        return {}; // units take no orders meanwhile
    if (selected && selected->IsTileMovable(*tile)) {
        const WarToken::TokenAction order = selected->GetAvailableActionToTile(*tile);
        return {NameFor(order.actionType), [=] { selected->ExecuteAction(order); }};
    }
    if (unit && unit->IsSelectable())
        return {Type::Select, [=] { Units().SelectToken(unit); }};
    if (unit && unit->IsPlayers() && !unit->TakesOrders())
        return {Type::None, [=] { ExplainWhyHeld(unit); }};
    return {};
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

TileActionType PlayerTileActions::On(const Ref<WarTile>& tile) {
    return OfferOn(tile).name;
}

void PlayerTileActions::Commit(const Ref<WarTile>& tile) {
    OfferOn(tile).accept();
}
