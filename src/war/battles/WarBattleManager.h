#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "saves/WarSaveData.h"
#include "war/battles/WarBattle.h"

#include <glm/vec3.hpp>

#include <vector>

class WarRun;

// Keeps the battles of an operation: who starts, joins, leaves and ends them.
//
// How a battle stands and how it goes on is told by BattleRules; BattleTurn carries that out in the enemy's
// turn.
class WarBattleManager : public Component {
public:
    using WarBattle = ::WarBattle;
    using WarBattleType = ::WarBattleType;

    static void Describe(Description<WarBattleManager>& description);

    void Setup(); // none goes on
    void SetupFromSaveData(const std::vector<WarSaveData::WarBattleSaveData>& saved);
    static WarSaveData::WarBattleSaveData GetWarBattleSaveData(const WarBattle& battle);

    std::vector<Ref<WarBattle>> GetCurrentBattles() const; // that aren't over
    const std::vector<Ref<WarBattle>>& AllBattles() const { return currentBattles; }
    void RemoveEndedBattles();
    std::vector<Ref<WarToken>> GetAllTokensIncludedInCurrentBattles() const;

    // Waits for the story where an event plays, and begins only if both still stand there.
    void StartBattle(const Ref<WarToken>& attacker, const Ref<WarToken>& defender,
                     bool shouldSpendActionPoints);
    void Support(const Ref<WarBattle>& battle, const Ref<WarToken>& supporter, bool isForAttacker,
                 bool shouldSpendActionPoints);
    void RemoveSupporterFromBattle(const Ref<WarBattle>& battle, const Ref<WarToken>& supporter);
    // Frees whoever it held. Once more after the winner has moved in: the ground may have held it, too.
    void EndBattle(const Ref<WarBattle>& battle);
    // One of the two main units is taken out from outside; an attacker that wins moves in.
    void DestroyTokenInBattle(const Ref<WarBattle>& battle, const Ref<WarToken>& winner);

    // Works out all totals and shows them.
    void UpdateAllBattleStats();

    void SetHoveredBattle(const Ref<WarBattle>& battle);
    const Ref<WarBattle>& GetHoveredBattle() const { return hoveredBattle; }
    glm::vec3 GetBattleCenterPosition(const WarBattle& battle) const;

    // Seconds of each battle in the enemy's turn.
    float battleStartDelay = 1.0f;      // the view arrives
    float retreatDelay = 0.5f;          // before the winner follows
    float battleEvaluationDelay = 1.0f; // afterwards

private:
    Ref<WarBattle> Begin(const Ref<WarToken>& attacker, const Ref<WarToken>& defender);
    void Fight(const Ref<WarToken>& attacker, const Ref<WarToken>& defender, bool shouldSpendActionPoints);
    static Sequence FightAfterStory(WarRun& run, Ref<WarToken> attacker, Ref<WarToken> defender,
                                    bool shouldSpendActionPoints);

    std::vector<Ref<WarBattle>> currentBattles;
    Ref<WarBattle> hoveredBattle;
};
