#pragma once

#include "war/WarActionPanelValues.h"

#include <string>

// What moves are paid with: the player's action points and what it can call in, and what the enemy has left
// of that. Some of these numbers are the story's own variables; the tutorial changes none of them.
class WarResources {
public:
    // --- the player's turn

    int GetCurrentActionPoints() const { return currentActionPoints; }
    bool IsOutOfActionPoints() const { return currentActionPoints <= 0; }
    void RefillActionPoints() { currentActionPoints = ActionPointsPerTurn(); }
    void SpendActionPoints(int amount); // nothing where there are too few

    bool CanPlayerAirStrike() const;
    int GetAirStrikeDamage() const; // 0 without bombers
    void StartPlayerAirStrikeCooldown();
    int CurrentAirStrikeCooldown() const { return currentAirStrikeCooldown; }
    bool CanPlayerAirSupport() const;
    int GetPlayerAirSupportValue() const; // 0 without aircraft
    void StartPlayerAirSupportCooldown();
    int CurrentAirSupportCooldown() const { return currentAirSupportCooldown; }
    void CountDownCooldowns();
    void ResetCooldowns() { currentAirStrikeCooldown = currentAirSupportCooldown = 0; }

    void SpendParatrooper();
    void SpendMarine();
    WarActionPanelValues GetWarPlayerActionsValues() const;
    void UpdateWarPlayerActionsValues() const; // shows them

    // --- the enemy's aircraft

    void ResetEnemyBombingValues();
    bool CanEnemyBomb() const; // draws its chance each time
    void SpendEnemyBombs(int amount);
    void OnEnemyBombFell(); // no other one falls in this turn
    void OnEnemyMoved();    // without a bomb the next one is likelier
    int GetEnemyParatrooperCount() const { return enemyParatrooperCount; }
    void SpendEnemyParatrooper(int amount);

    // --- numbers of the story

    int ActionPointsPerTurn() const;
    int AdditionalEnemyAirStrikeCount() const;
    int AirStrikeCooldown() const;
    int AirSupportCooldown() const;
    int EnemyResistanceChance() const;
    void CountCapturedCity(int change) const;
    void CountDeadUnit(bool isPlayers) const; // of the current operation
    bool IsAnyOperationInProgress() const;
    void SetIsAnyOperationInProgress(bool isInProgress) const;

    // By the story: the enemy moves no unit, drops no bomb and gets nobody new. Battles go on.
    bool IsEnemyActionsPaused() const { return isEnemyActionsPaused; }

protected:
    bool isEnemyActionsPaused = false;
    int enemyParatrooperCount = 0; // set in the scene

private:
    int currentActionPoints = 0;
    int currentAirStrikeCooldown = 0;
    int currentAirSupportCooldown = 0;
    int enemyAirStrikeCount = 0;
    int currentEnemyAirStrikeChance = 0;
    bool isEnemyBombingEnabled = true;
};
