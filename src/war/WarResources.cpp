#include "war/WarResources.h"

#include "narrative/records/flow/OperationData.h"
#include "platform/dialogue/DialogueState.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarDice.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>

namespace {

constexpr int usualActionPoints = 4;

int Read(const std::string& variable) {
    return DialogueState::ReadVariable(variable).AsInt();
}

void Write(const std::string& variable, int value) {
    if (!variable.empty() && !WarOperationManager::IsTutorial())
        DialogueState::WriteVariable(variable, value);
}

int CooldownOf(const std::string& variable) {
    return std::max(1, Read(variable));
}

int CountOf(const Ref<WarUnitTypeData>& type) {
    return type ? type->UnitTotalCount() : 0;
}

// One makes the base value, and each further one adds a point.
int StrengthOf(const Ref<WarUnitTypeData>& type, int baseValue) {
    const int count = CountOf(type);
    return count > 0 ? count + baseValue - 1 : 0;
}

void Spend(const Ref<WarUnitTypeData>& type) {
    type->SetUnitTotalCount(type->UnitTotalCount() - 1);
    type->SetUnitDeployedCount(type->UnitDeployedCount() + 1);
}

} // namespace

// --- the player's turn

void WarResources::SpendActionPoints(int amount) {
    if (currentActionPoints < amount)
        return;
    currentActionPoints -= amount;
    if (currentActionPoints == 0)
        WarScreen::HideCommands();
    WarScreen::ShowActionPoints();
}

bool WarResources::CanPlayerAirStrike() const {
    return CountOf(WarConfiguration::Instance()->airStrikeUnitTypeData) > 0;
}

int WarResources::GetAirStrikeDamage() const {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    return StrengthOf(configuration->airStrikeUnitTypeData, configuration->airStrikeBaseDamage);
}

bool WarResources::CanPlayerAirSupport() const {
    return CountOf(WarConfiguration::Instance()->airSupportUnitTypeData) > 0;
}

int WarResources::GetPlayerAirSupportValue() const {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    return StrengthOf(configuration->airSupportUnitTypeData, configuration->airSupportBaseValue);
}

void WarResources::StartPlayerAirStrikeCooldown() {
    if (WarOperationManager::IsTutorial())
        return;
    currentAirStrikeCooldown = AirStrikeCooldown();
    UpdateWarPlayerActionsValues();
}

void WarResources::StartPlayerAirSupportCooldown() {
    if (WarOperationManager::IsTutorial())
        return;
    currentAirSupportCooldown = AirSupportCooldown();
    UpdateWarPlayerActionsValues();
}

void WarResources::CountDownCooldowns() {
    currentAirSupportCooldown = std::max(0, currentAirSupportCooldown - 1);
    currentAirStrikeCooldown = std::max(0, currentAirStrikeCooldown - 1);
    UpdateWarPlayerActionsValues();
}

void WarResources::SpendParatrooper() {
    Spend(WarConfiguration::Instance()->paratrooperUnitTypeData);
    UpdateWarPlayerActionsValues();
}

void WarResources::SpendMarine() {
    Spend(WarConfiguration::Instance()->marineUnitTypeData);
    UpdateWarPlayerActionsValues();
}

WarActionPanelValues WarResources::GetWarPlayerActionsValues() const {
    return {.airStrikeCooldown = currentAirStrikeCooldown,
            .bombCount = 1,
            .airSupportCooldown = currentAirSupportCooldown,
            .paratrooperCount = CountOf(WarConfiguration::Instance()->paratrooperUnitTypeData),
            .marineCount = CountOf(WarConfiguration::Instance()->marineUnitTypeData)};
}

void WarResources::UpdateWarPlayerActionsValues() const {
    WarScreen::ShowCommands(GetWarPlayerActionsValues());
}

// --- the enemy's aircraft

void WarResources::ResetEnemyBombingValues() {
    const auto isEnemysAirfield = [](const Ref<WarTile>& tile) {
        return tile->IsEnemyAirfieldTile() && tile->IsHeldBy(WarAllegiance::Enemy);
    };
    const std::vector<Ref<WarTile>>& tiles = Map().GetEnabledTiles();
    enemyAirStrikeCount =
        static_cast<int>(std::ranges::count_if(tiles, isEnemysAirfield)) + AdditionalEnemyAirStrikeCount();
    currentEnemyAirStrikeChance = WarConfiguration::Instance()->startingEnemyAirStrikeChance;
    isEnemyBombingEnabled = true;
}

bool WarResources::CanEnemyBomb() const {
    return enemyAirStrikeCount > 0 && isEnemyBombingEnabled && !isEnemyActionsPaused &&
           WarDice::Roll() <= currentEnemyAirStrikeChance;
}

void WarResources::SpendEnemyBombs(int amount) {
    if (enemyAirStrikeCount >= amount)
        enemyAirStrikeCount -= amount;
}

void WarResources::OnEnemyBombFell() {
    SpendEnemyBombs(1);
    currentEnemyAirStrikeChance = WarConfiguration::Instance()->enemyAirStrikeBaseChange;
    isEnemyBombingEnabled = false;
}

void WarResources::OnEnemyMoved() {
    if (isEnemyBombingEnabled)
        currentEnemyAirStrikeChance += WarConfiguration::Instance()->enemyAirStrikeChanceIncrease;
    isEnemyBombingEnabled = true;
}

void WarResources::SpendEnemyParatrooper(int amount) {
    if (enemyParatrooperCount >= amount)
        enemyParatrooperCount -= amount;
}

// --- numbers of the story

int WarResources::ActionPointsPerTurn() const {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    if (WarOperationManager::IsTutorial())
        return configuration->tutorialActionPointsPerTurn;
    const int points = Read(configuration->actionPointsPerTurnVariable);
    return points < 1 ? usualActionPoints : points;
}

int WarResources::AdditionalEnemyAirStrikeCount() const {
    return std::max(0, Read(WarConfiguration::Instance()->enemyAdditionalAirStrikeCountVariableName));
}

int WarResources::AirStrikeCooldown() const {
    return CooldownOf(WarConfiguration::Instance()->airStrikeCooldownVariableName);
}

int WarResources::AirSupportCooldown() const {
    return CooldownOf(WarConfiguration::Instance()->airSupportCooldownVariableName);
}

int WarResources::EnemyResistanceChance() const {
    return Read(WarConfiguration::Instance()->enemyResistanceVariableName);
}

void WarResources::CountCapturedCity(int change) const {
    const std::string& variable = WarConfiguration::Instance()->capturedCityCountVariableName;
    if (War().IsSetupFinished())
        Write(variable, Read(variable) + change);
}

void WarResources::CountDeadUnit(bool isPlayers) const {
    const Ref<OperationData>& operation = War().GetOperation();
    const std::string& variable = isPlayers ? operation->operationProperties.totalPlayerDeadVariable
                                            : operation->operationProperties.totalEnemyDeadVariable;
    Write(variable, Read(variable) + 1);
}

bool WarResources::IsAnyOperationInProgress() const {
    return DialogueState::ReadVariable(WarConfiguration::Instance()->isAnyOperationInProgressVariable)
        .AsBool();
}

void WarResources::SetIsAnyOperationInProgress(bool isInProgress) const {
    const std::string& variable = WarConfiguration::Instance()->isAnyOperationInProgressVariable;
    if (!variable.empty())
        DialogueState::WriteVariable(variable, isInProgress);
}
