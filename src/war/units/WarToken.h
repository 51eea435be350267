#pragma once

#include "platform/scene/Component.h"
#include "saves/WarKinds.h"
#include "saves/WarSaveData.h"
#include "war/WarConfiguration.h"
#include "war/units/UnitValues.h"
#include "war/units/WarTokenData.h"

#include <glm/vec3.hpp>

#include <functional>
#include <string>
#include <vector>

class WarBattle;
class WarTile;
class WarTokenAnimation;

// A unit on the war map: a land unit, a ship or a city of one side, on one tile.
//
// It keeps its own state. What it is worth is told by UnitValues, what it may do by UnitOffers, and what it
// does stands in UnitActions.
class WarToken : public Component {
public:
    using WarAllegiance = ::WarAllegiance;
    using TokenActionType = ::TokenActionType;
    using TokenAnimationType = ::TokenAnimationType;
    using WarTokenStatusEffectType = ::WarTokenStatusEffectType;

    struct TokenAction {
        Ref<WarTile> tile;
        TokenActionType actionType = TokenActionType::None;
    };

    static void Describe(Description<WarToken>& description);

    // Places a unit during the war, with all that its arrival brings about.
    void Setup(const WarTokenData& data);
    // Places one that stood there before.
    void OperationStartTokenSetup(const WarTokenData& data);
    WarSaveData::WarTokenSaveData GetWarTokenSaveData() const;

    const std::string& GetCurrentGuid() const { return currentGUID; }
    const Ref<WarUnitTypeData>& GetWarUnitTypeData() const { return warUnitTypeData; }
    const WarUnitTypeData& Type() const { return *warUnitTypeData; }
    bool IsNavalUnit() const { return Type().IsNavalUnit(); }
    bool IsCity() const { return Type().IsCity(); }
    bool IsDead() const { return isDead; }

    const Ref<WarTile>& GetCurrentWarTile() const { return currentWarTile; }
    void SetCurrentWarTile(const Ref<WarTile>& tile) { currentWarTile = tile; }

    // --- side and supply

    void SetTokenAllegiance(WarAllegiance side); // a city counts as taken or lost
    WarAllegiance GetTokenAllegiance() const { return allegiance; }
    bool IsPlayers() const { return allegiance == WarAllegiance::Player; }
    bool IsEnemys() const { return allegiance == WarAllegiance::Enemy; }
    bool IsFriendlyTo(const WarToken& other) const { return allegiance == other.allegiance; }
    void SetSuppliedState(bool state);
    bool IsSupplied() const { return isSupplied; }

    // --- status effects, in the order in which they came

    void AddTokenStatusEffect(WarTokenStatusEffectType effect);
    void RemoveTokenStatusEffect(WarTokenStatusEffectType effect);
    void SetTokenStatusEffect(WarTokenStatusEffectType effect, bool isOn);
    void RemoveAllTokenStatusEffect();
    bool Has(WarTokenStatusEffectType effect) const;
    const std::vector<WarTokenStatusEffectType>& StatusEffects() const { return currentTokenStatusEffects; }
    bool IsFortified() const { return Has(WarTokenStatusEffectType::Fortify); }
    bool IsBombed() const { return Has(WarTokenStatusEffectType::Bombed); }
    bool IsMovementLocked() const { return Has(WarTokenStatusEffectType::MovementLocked); }
    bool IsBlockaded() const { return Has(WarTokenStatusEffectType::Blockaded); }
    bool TakesOrders() const { return !IsMovementLocked() && !IsBlockaded(); }
    bool IsAirSupported() const { return Has(WarTokenStatusEffectType::AirSupported); }
    // What its tile does to it: closed waters, batteries, the part it plays in a blockade.
    void RenewTileMarks();

    // --- what it is worth now

    int GetCurrentAttack() const { return UnitValues::Of(*this, UnitValue::Attack); }
    int GetCurrentDefence() const { return UnitValues::Of(*this, UnitValue::Defence); }
    int GetCurrentLandSupport() const { return UnitValues::Of(*this, UnitValue::LandSupport); }
    int GetCurrentNavalSupport() const { return UnitValues::Of(*this, UnitValue::NavalSupport); }
    // What its tile adds to that.
    std::vector<const WarTileStatEffectsData::WarTileEffect*> GetCurrentTileEffects() const;

    // --- organization

    int GetRemainingOrganization() const { return remainingOrganization; }
    bool IsOrganizationDepleted() const { return remainingOrganization <= 0; }
    bool IsUnitDeadAfterDamage(int damage) const { return remainingOrganization - damage <= 0; }
    void TakeDamage(int damage); // sinks a ship that has none left
    void HealDamage(int amount); // whole, or not at all
    // Takes it out of play; in action it counts as a loss.
    void Kill(bool deadInAction);

    // --- battles

    void SetCurrentBattle(const Ref<WarBattle>& battle); // its dust comes and goes with it
    const Ref<WarBattle>& GetCurrentBattle() const { return currentBattle; }
    bool IsInBattle() const { return static_cast<bool>(currentBattle); }
    bool IsAttackerInBattle() const;
    bool IsDefenderInBattle() const;
    bool IsMainUnitInBattle() const { return IsAttackerInBattle() || IsDefenderInBattle(); }
    bool IsSupporterInBattle() const;
    bool IsHinderedByMountains() const; // that it attacks across
    bool IsHeldByMountains() const;     // that it stands on
    bool CanSupport() const;

    // --- what it can do, and does

    // At most one action a tile, as the board stands now.
    const std::vector<TokenAction>& GetAvailableActions() const;
    // None for a tile on which it can do nothing.
    TokenAction GetAvailableActionToTile(const WarTile& tile) const;
    bool IsTileMovable(const WarTile& tile) const;
    void ExecuteAction(const TokenAction& action);

    bool IsSelectable() const;
    bool IsRefundable() const;
    bool IsBombableByPlayer() const;
    bool IsBombableByEnemy() const;
    bool IsAirSupportableByPlayer() const;

    void SetIsDeploymentConfirmed(bool state) { isDeploymentConfirmed = state; }
    bool IsDeploymentConfirmed() const { return isDeploymentConfirmed; }
    void SetDeployedWithInstruction(bool state) { isDeployedWithInstruction = state; }
    bool IsDeployedWithInstruction() const { return isDeployedWithInstruction; }

    // --- looks

    void Select(bool state);
    bool IsSelected() const { return isSelected; }
    void Hover(bool state);
    void PlayTokenAnimation(TokenAnimationType type, std::function<void()> onAnimationEnd = {});
    void LookAtPosition(const glm::vec3& point);
    void LookAtClosestOpponentToken();

private:
    void Begin(const WarTokenData& data);
    void OnEffectsChanged();
    void OnOrganizationChanged(int change);
    void CountLoss();
    Ref<WarToken> ClosestOpponent() const;

    Ref<WarTokenAnimation> tokenAnimation;

    Ref<WarUnitTypeData> warUnitTypeData;
    WarAllegiance allegiance = WarAllegiance::Player;
    std::string currentGUID; // its identity in saves
    Ref<WarTile> currentWarTile;
    Ref<WarBattle> currentBattle;
    int remainingOrganization = 0;
    std::vector<WarTokenStatusEffectType> currentTokenStatusEffects;
    bool isSupplied = false;
    bool isDead = false;
    bool isDeployedWithInstruction = false;
    bool isDeploymentConfirmed = false;
    bool isSelected = false;
    bool isHovering = false;

    mutable std::vector<TokenAction> currentAvailableActions;
    mutable unsigned boardOfActions = 0; // for which they were worked out
};
