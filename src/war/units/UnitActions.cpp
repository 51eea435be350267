#include "war/units/UnitActions.h"

#include "platform/scene/Transform.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/enemy/EnemyMemory.h"
#include "war/lines/WarNavalBlockadeManager.h"
#include "war/lines/WarSupplyLineManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitOffers.h"
#include "war/units/WarTokenManager.h"

namespace {

using Effect = WarTokenStatusEffectType;
using Sound = WarScreen::Sound;

void Pay(const WarToken& unit) {
    if (unit.IsPlayers())
        War().SpendActionPoints(1);
}

// The player sees its own moves anyway.
void FollowEnemysMove(const Ref<WarTile>& tile) {
    if (War().IsDisplayingEnemyMoves())
        WarScreen::LookAt(tile);
}

void Arrive(WarToken& unit) {
    if (unit.IsHeldByMountains()) {
        unit.AddTokenStatusEffect(Effect::MovementLocked);
        WarScreen::BadNews(&unit, "Mountain Locked!");
    }
    unit.RemoveTokenStatusEffect(Effect::Fortify);
    unit.SetSuppliedState(unit.GetCurrentWarTile()->IsSupplied());
}

void Enter(WarToken& unit, const Ref<WarTile>& tile) {
    if (tile->IsSupplyLineConnectionBroken())
        Managers::Instance()->WarSupplyLineManager()->RestoreSupplyLine(tile);
    unit.SetCurrentWarTile(tile);
    tile->SetCurrentWarToken(&unit);
}

void ClaimStretch(const WarToken& unit, const WarTile& tile) {
    const WarAllegiance side = unit.GetTokenAllegiance();
    for (const Ref<WarTile>& passed : UnitOffers::StretchBetween(*unit.GetCurrentWarTile(), tile, side))
        if (passed.Get() != &tile)
            passed->SetTileAllegiance(side, true);
}

void MoveTo(WarToken& unit, const Ref<WarTile>& tile) {
    UnitActions::Move(unit, tile, false, TokenAnimationType::Move);
    FollowEnemysMove(tile);
    WarScreen::Play(unit.IsPlayers() ? Sound::War_UnitMovePlayer : Sound::War_UnitMove);
}

void Support(WarToken& unit, const WarToken& target, bool isForAttacker) {
    if (unit.IsPlayers())
        WarScreen::Play(Sound::War_UnitSupport);
    Battles().Support(target.GetCurrentBattle(), &unit, isForAttacker, true);
}

void Attack(WarToken& unit, const Ref<WarToken>& target) {
    if (unit.IsNavalUnit() && !unit.GetCurrentWarTile()->IsNextTo(*target->GetCurrentWarTile()))
        UnitActions::Move(unit, UnitOffers::ApproachTo(unit, *target), true, TokenAnimationType::Move,
                          [attacker = Ref<WarToken>(&unit), target] {
                              if (!attacker || !target)
                                  return;
                              attacker->LookAtPosition(target->Transform().Position());
                              target->LookAtPosition(attacker->Transform().Position());
                          });
    Battles().StartBattle(&unit, target, true);
}

// A ship that sails off leaves whatever it fought. The enemy's navy remembers the player's.
void Disengage(WarToken& ship) {
    if (!ship.IsNavalUnit() || !ship.IsInBattle())
        return;
    using Trigger = EnemyMemory::NavyAttackTargetTriggerPriority;
    const Trigger trigger = ship.IsSupporterInBattle() ? Trigger::PreviouslySupportingDisengagedUnit
                                                       : Trigger::PreviouslyBattlingDisengagedUnit;
    UnitActions::LeaveBattle(ship);
    Units().Enemy().AddTokenToNavalAttackTargets(ship, trigger);
}

void Carry(WarToken& unit, const WarToken::TokenAction& action) {
    const Ref<WarToken> target = action.tile->GetCurrentToken();
    switch (action.actionType) {
    case TokenActionType::Move:
        return MoveTo(unit, action.tile);
    case TokenActionType::Fortify:
        return UnitActions::Fortify(unit);
    case TokenActionType::Swap:
        return UnitActions::Swap(unit, *target);
    case TokenActionType::SupportAttacker:
    case TokenActionType::SupportLandBattleAttackerFromSea:
        return Support(unit, *target, true);
    case TokenActionType::SupportDefender:
    case TokenActionType::SupportLandBattleDefenderFromSea:
        return Support(unit, *target, false);
    case TokenActionType::Overrun:
        return UnitActions::Overrun(unit, *target);
    case TokenActionType::StartBattle:
        return Attack(unit, target);
    case TokenActionType::None:
    case TokenActionType::Retreat:
        return;
    }
}

} // namespace

void UnitActions::Execute(WarToken& unit, const WarToken::TokenAction& action) {
    Units().DeselectAllTokens();
    if (unit.IsPlayers())
        WarScreen::ShowSelection(nullptr);
    Disengage(unit);
    Carry(unit, action);
    action.tile->Events().OnUnitAction(unit, action.actionType);
}

void UnitActions::Move(WarToken& unit, const Ref<WarTile>& tile, bool noCost, TokenAnimationType animation,
                       std::function<void()> onAnimationEnd) {
    if (!tile || (!noCost && unit.IsMovementLocked()))
        return;
    ClaimStretch(unit, *tile);
    const Ref<WarTile> before = unit.GetCurrentWarTile();
    before->SetCurrentWarToken(nullptr);
    Enter(unit, tile);
    tile->SetTileAllegiance(unit.GetTokenAllegiance(), true);
    unit.PlayTokenAnimation(animation, std::move(onAnimationEnd));
    Arrive(unit);
    if (!noCost)
        Pay(unit);
}

void UnitActions::Fortify(WarToken& unit) {
    Pay(unit);
    unit.AddTokenStatusEffect(Effect::MovementLocked);
    unit.AddTokenStatusEffect(Effect::Fortify);
    unit.PlayTokenAnimation(TokenAnimationType::Fortify);
    WarScreen::GoodNews(&unit, "Fortified!");
    WarScreen::Play(Sound::War_UnitFortify);
    FollowEnemysMove(unit.GetCurrentWarTile());
}

// Both change places at once: a tile that was empty for a moment would count as lost.
void UnitActions::Swap(WarToken& unit, WarToken& other) {
    const Ref<WarTile> from = unit.GetCurrentWarTile();
    const Ref<WarTile> to = other.GetCurrentWarTile();
    Enter(unit, to);
    Enter(other, from);
    Managers::Instance()->WarNavalBlockadeManager()->SetupNavalBlockades();
    unit.PlayTokenAnimation(TokenAnimationType::Swap);
    other.PlayTokenAnimation(TokenAnimationType::Move);
    Arrive(unit);
    Arrive(other);
    Pay(unit);
    FollowEnemysMove(from);
    WarScreen::Play(Sound::War_UnitSwap);
}

void UnitActions::Overrun(WarToken& unit, WarToken& target) {
    const Ref<WarTile> tile = target.GetCurrentWarTile();
    target.Kill(true);
    Move(unit, tile, false, TokenAnimationType::Overrun);
    WarScreen::BadNews(&target, "Overrun!");
    WarScreen::Play(unit.IsPlayers() ? Sound::War_FriendlyUnitTakeTerritory
                                     : Sound::War_EnemyUnitTakeTerritory);
    FollowEnemysMove(tile);
}

void UnitActions::LeaveBattle(WarToken& unit) {
    const Ref<WarBattle> battle = unit.GetCurrentBattle();
    if (!battle)
        return;
    if (unit.IsSupporterInBattle())
        Battles().RemoveSupporterFromBattle(battle, &unit);
    else
        Battles().EndBattle(battle);
}

void UnitActions::Bomb(WarToken& unit) {
    WarScreen::LookAtOrder(unit.GetCurrentWarTile());
    Units().DeselectAllTokens();
    if (unit.IsEnemys()) {
        War().SpendActionPoints(1);
        War().StartPlayerAirStrikeCooldown();
    }
    unit.TakeDamage(War().GetAirStrikeDamage());
    if (!unit.IsDead()) {
        unit.AddTokenStatusEffect(Effect::Bombed);
        unit.AddTokenStatusEffect(Effect::MovementLocked);
        unit.RemoveTokenStatusEffect(Effect::Fortify);
        if (unit.IsSupporterInBattle())
            LeaveBattle(unit);
        else
            Battles().UpdateAllBattleStats(); // a unit that was struck before gets no new effect
    }
    unit.PlayTokenAnimation(TokenAnimationType::Bombed);
    WarScreen::BadNews(&unit, "Bombed!");
    WarScreen::Play(Sound::War_UnitBomb);
    Units().ToggleBombingMode(false);
    WarScreen::RefreshCities();
}

void UnitActions::AirSupport(WarToken& unit) {
    War().SpendActionPoints(1);
    War().StartPlayerAirSupportCooldown();
    WarScreen::LookAtOrder(unit.GetCurrentWarTile());
    Units().DeselectAllTokens();
    unit.AddTokenStatusEffect(Effect::AirSupported);
    unit.PlayTokenAnimation(TokenAnimationType::AirSupport);
    WarScreen::GoodNews(&unit, "Air Supported!");
    WarScreen::Play(Sound::War_UnitSupport);
    Units().ToggleAirSupportMode(false);
}

void UnitActions::TakeBack(WarToken& unit) {
    const WarUnitTypeData& type = unit.Type();
    type.SetUnitTotalCount(type.UnitTotalCount() + 1);
    type.SetUnitDeployedCount(type.UnitDeployedCount() - 1);
    unit.Kill(false);
}
