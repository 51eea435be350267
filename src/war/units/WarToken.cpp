#include "war/units/WarToken.h"

#include "platform/scene/Transform.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/lines/WarNavalBlockade.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/UnitActions.h"
#include "war/units/UnitOffers.h"
#include "war/units/WarTokenAnimation.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <random>

static const ComponentClass<WarToken> registration;

namespace {

using Effect = WarTokenStatusEffectType;

// "8c7d1c52-03f6-4b1e-9d0a-5e1f77a0c9b4"; it is no part of the war's dice.
std::string NewGuid() {
    static std::mt19937 source{std::random_device{}()};
    std::string guid = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx";
    for (char& digit : guid)
        if (digit == 'x')
            digit = "0123456789abcdef"[source() % 16];
    return guid;
}

} // namespace

void WarToken::Describe(Description<WarToken>& description) {
    description.Fields<&WarToken::tokenAnimation>();
}

// --- set-up

void WarToken::Begin(const WarTokenData& data) {
    warUnitTypeData = data.unitType;
    currentGUID = data.guid.empty() ? NewGuid() : data.guid;
    isDeployedWithInstruction = data.isDeployedWithInstruction;
    remainingOrganization = Type().organization;
    currentWarTile = Map().GetTileByName(data.startingTileName);
    Transform().SetPosition(currentWarTile->GetTilePosition());
    SetTokenAllegiance(data.allegiance);
    if (IsCity() && IsEnemys())
        WarScreen::ShowCityObjective(this);
}

void WarToken::Setup(const WarTokenData& data) {
    Begin(data);
    currentWarTile->SetCurrentWarToken(this);
    currentWarTile->SetTileAllegiance(allegiance, true);
    SetSuppliedState(currentWarTile->IsSupplied());
}

void WarToken::OperationStartTokenSetup(const WarTokenData& data) {
    Begin(data);
    currentWarTile->SetCurrentWarToken(this);
    currentWarTile->SetupWarTileAllegiance(allegiance);
    SetSuppliedState(currentWarTile->IsSupplied());
}

WarSaveData::WarTokenSaveData WarToken::GetWarTokenSaveData() const {
    return {.guid = currentGUID,
            .unitTypeName = Type().AssetName(),
            .tileName = currentWarTile->Object().Name(),
            .allegiance = allegiance,
            .remainingOrganization = remainingOrganization,
            .rotation = Transform().LocalRotation().y,
            .isDeployedWithInstruction = isDeployedWithInstruction,
            .tokenStatusEffects = currentTokenStatusEffects};
}

// --- side and supply

void WarToken::SetTokenAllegiance(WarAllegiance side) {
    allegiance = side;
    if (tokenAnimation)
        tokenAnimation->Dress(*this);
    if (!IsCity())
        return;
    Type().SetIsCityCaptured(IsPlayers());
    War().CountCapturedCity(IsPlayers() ? 1 : -1);
}

void WarToken::SetSuppliedState(bool state) {
    if (isSupplied == state)
        return;
    isSupplied = state;
    if (isSupplied)
        WarScreen::GoodNews(this, "Supplied!");
    WarScreen::RefreshUnit(this);
    Battles().UpdateAllBattleStats();
}

// --- status effects

bool WarToken::Has(Effect effect) const {
    return std::ranges::count(currentTokenStatusEffects, effect) > 0;
}

void WarToken::AddTokenStatusEffect(Effect effect) {
    if (Has(effect) || (effect == Effect::MovementLocked && IsCity()))
        return;
    currentTokenStatusEffects.push_back(effect);
    OnEffectsChanged();
}

void WarToken::RemoveTokenStatusEffect(Effect effect) {
    if (std::erase(currentTokenStatusEffects, effect) == 0)
        return;
    OnEffectsChanged();
}

void WarToken::SetTokenStatusEffect(Effect effect, bool isOn) {
    if (isOn)
        AddTokenStatusEffect(effect);
    else
        RemoveTokenStatusEffect(effect);
}

void WarToken::RemoveAllTokenStatusEffect() {
    if (currentTokenStatusEffects.empty())
        return;
    currentTokenStatusEffects.clear();
    OnEffectsChanged();
}

void WarToken::OnEffectsChanged() {
    if (tokenAnimation)
        tokenAnimation->ShowEffects(*this);
    Units().SetAllTokenActions();
    WarScreen::RefreshUnit(this);
    WarScreen::RefreshEffects(this);
    Battles().UpdateAllBattleStats();
}

void WarToken::RenewTileMarks() {
    if (!IsNavalUnit() || isDead)
        return;
    const WarTile& tile = *currentWarTile;
    SetTokenStatusEffect(Effect::CoastalArtilleryFire,
                         tile.IsInCoastalArtilleryRange() &&
                             tile.GetAdjacentCoastalArtilleryAllegiance() != allegiance);
    SetTokenStatusEffect(Effect::Blockaded, tile.IsClosedTo(allegiance));
    const std::vector<Ref<WarNavalBlockade>>& blockades = tile.GetNavalBlockades();
    const bool isTrigger = std::ranges::any_of(blockades, [&](const Ref<WarNavalBlockade>& blockade) {
        return std::ranges::count(blockade->blockadeTriggerTiles, currentWarTile) > 0;
    });
    const bool isActive = std::ranges::any_of(
        blockades, [](const Ref<WarNavalBlockade>& blockade) { return !blockade->IsInactive(); });
    SetTokenStatusEffect(Effect::Blockading, isTrigger && isActive);
}

// --- what it is worth now

std::vector<const WarTileStatEffectsData::WarTileEffect*> WarToken::GetCurrentTileEffects() const {
    std::vector<const WarTileStatEffectsData::WarTileEffect*> effects;
    for (const WarTileStatEffectsData* ground : currentWarTile->StatEffects())
        if (const WarTileStatEffectsData::WarTileEffect* effect = ground->GetWarTileEffect(Type()))
            effects.push_back(effect);
    return effects;
}

// --- organization

void WarToken::TakeDamage(int damage) {
    remainingOrganization = std::max(0, remainingOrganization - damage);
    if (IsOrganizationDepleted()) {
        AddTokenStatusEffect(Effect::DepletedOrganization);
        if (IsNavalUnit())
            Kill(true);
    }
    OnOrganizationChanged(-damage);
}

void WarToken::HealDamage(int amount) {
    if (remainingOrganization + amount <= Type().organization)
        remainingOrganization += amount;
    if (!IsOrganizationDepleted())
        RemoveTokenStatusEffect(Effect::DepletedOrganization);
    OnOrganizationChanged(amount);
}

void WarToken::OnOrganizationChanged(int change) {
    if (isDead)
        return;
    Units().SetAllTokenActions();
    WarScreen::RefreshUnit(this);
    WarScreen::Change(this, change);
}

void WarToken::Kill(bool deadInAction) {
    if (isDead)
        return;
    isDead = true;
    if (War().IsAnyOperationInProgress()) {
        UnitActions::LeaveBattle(*this);
        RemoveAllTokenStatusEffect();
        if (currentWarTile->GetCurrentToken().Get() == this)
            currentWarTile->SetCurrentWarToken(nullptr);
        PlayTokenAnimation(deadInAction ? TokenAnimationType::Death : TokenAnimationType::Vanish);
        if (deadInAction)
            CountLoss();
    }
    Units().DestroyToken(this);
}

void WarToken::CountLoss() {
    War().CountDeadUnit(IsPlayers());
    WarScreen::Play(IsPlayers() ? WarScreen::Sound::War_FriendlyUnitDestroyed
                                : WarScreen::Sound::War_EnemyUnitDestroyed);
    if (IsNavalUnit())
        WarScreen::BadNews(this, "Sunk!");
    if (!IsPlayers() || IsCity())
        return;
    Type().SetUnitDeadCount(Type().UnitDeadCount() + 1);
    Type().SetUnitDeployedCount(Type().UnitDeployedCount() - 1);
}

// --- battles

void WarToken::SetCurrentBattle(const Ref<WarBattle>& battle) {
    currentBattle = battle;
    PlayTokenAnimation(battle ? TokenAnimationType::BattleIdleEnter : TokenAnimationType::BattleIdleExit);
}

bool WarToken::IsAttackerInBattle() const {
    return currentBattle && currentBattle->attacker.Get() == this;
}

bool WarToken::IsDefenderInBattle() const {
    return currentBattle && currentBattle->defender.Get() == this;
}

bool WarToken::IsSupporterInBattle() const {
    return currentBattle && currentBattle->HasSupporter(*this);
}

bool WarToken::IsHeldByMountains() const {
    return currentWarTile->IsMountainTile() && !Type().skipMountainPenalty;
}

bool WarToken::IsHinderedByMountains() const {
    return IsAttackerInBattle() && Type().mountainBattleCrossingAttackPenalty &&
           currentBattle->defender->GetCurrentWarTile()->IsMountainTile();
}

bool WarToken::CanSupport() const {
    return !IsCity() && !IsInBattle() && !IsOrganizationDepleted() && TakesOrders();
}

// --- what it can do, and does

const std::vector<WarToken::TokenAction>& WarToken::GetAvailableActions() const {
    if (boardOfActions != Units().Board()) {
        currentAvailableActions = UnitOffers::Of(*this);
        boardOfActions = Units().Board();
    }
    return currentAvailableActions;
}

WarToken::TokenAction WarToken::GetAvailableActionToTile(const WarTile& tile) const {
    const std::vector<TokenAction>& actions = GetAvailableActions();
    const auto found =
        std::ranges::find(actions, &tile, [](const TokenAction& action) { return action.tile.Get(); });
    return found == actions.end() ? TokenAction() : *found;
}

bool WarToken::IsTileMovable(const WarTile& tile) const {
    return GetAvailableActionToTile(tile).actionType != TokenActionType::None;
}

void WarToken::ExecuteAction(const TokenAction& action) {
    UnitActions::Execute(*this, action);
}

bool WarToken::IsSelectable() const {
    if (Units().IsInAnyMode())
        return false;
    if (War().IsDeploying())
        return IsRefundable();
    return !War().IsOutOfActionPoints() && IsPlayers() && TakesOrders() && !IsCity() &&
           (!IsInBattle() || IsNavalUnit());
}

bool WarToken::IsRefundable() const {
    return War().IsDeploying() && IsPlayers() && !isDeploymentConfirmed && !IsCity();
}

bool WarToken::IsBombableByPlayer() const {
    return IsEnemys() && Units().IsInBombingMode() && !currentWarTile->IsInAntiAirProtection() &&
           !IsAirSupported();
}

bool WarToken::IsBombableByEnemy() const {
    return IsPlayers() && !currentWarTile->IsInAntiAirProtection() && !IsAirSupported();
}

bool WarToken::IsAirSupportableByPlayer() const {
    return IsPlayers() && Units().IsInAirSupportMode() && !currentWarTile->IsInEnemyAntiAirRange() &&
           !IsBombed();
}

// --- looks

void WarToken::Select(bool state) {
    if (isSelected == state)
        return;
    isSelected = state;
    Hover(state);
}

void WarToken::Hover(bool state) {
    if (isHovering == state)
        return;
    isHovering = state;
    if (tokenAnimation)
        tokenAnimation->ShowSelection(isSelected, isHovering);
}

void WarToken::PlayTokenAnimation(TokenAnimationType type, std::function<void()> onAnimationEnd) {
    if (tokenAnimation)
        tokenAnimation->Play(this, type, std::move(onAnimationEnd));
    else if (onAnimationEnd)
        onAnimationEnd();
}

void WarToken::LookAtPosition(const glm::vec3& point) {
    if (tokenAnimation)
        tokenAnimation->LookAt(point);
}

Ref<WarToken> WarToken::ClosestOpponent() const {
    if (currentBattle)
        return IsDefenderInBattle() || IsFriendlyTo(*currentBattle->defender) ? currentBattle->attacker
                                                                              : currentBattle->defender;
    Ref<WarToken> closest;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<WarToken>& other : Units().GetWarTokens()) {
        const float distance = glm::distance(other->Transform().Position(), Transform().Position());
        if (IsFriendlyTo(*other) || distance >= shortest)
            continue;
        closest = other;
        shortest = distance;
    }
    return closest;
}

void WarToken::LookAtClosestOpponentToken() {
    const Ref<WarToken> opponent = IsCity() ? nullptr : ClosestOpponent();
    if (opponent)
        LookAtPosition(opponent->Transform().Position());
}
