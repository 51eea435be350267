#pragma once

#include "platform/scene/Ref.h"

#include <set>
#include <string>
#include <string_view>
#include <vector>

class OperationData;
class StoryEvening;
class WarFragmentData;
class WarOperationData;

// The war of an evening that is played without a screen. Nobody fights: what is told meanwhile is played, and
// the same lot as for all answers decides about tiles, towns and the dead.
class EveningWar {
public:
    explicit EveningWar(StoryEvening& evening) : evening(evening) {}

    void Fight(const WarFragmentData& phase);
    static void EndOperationIfOver(const WarFragmentData& phase);
    static Ref<OperationData> OperationOf(const WarFragmentData& phase);
    static bool NamesReport(const OperationData& operation);
    static bool HasReports(const OperationData& operation);

    // What scripts ask for.
    void StartObjective(const std::string& objective);
    static void CompleteObjective(const std::string& objective);

    // Whether any operation can open it.
    static bool IsEvent(std::string_view fragment);
    // Operations, on all evenings.
    const std::set<std::string>& Fought() const { return fought; }
    const std::set<std::string>& Won() const { return won; }

private:
    std::vector<std::string> EventsOf(const WarOperationData& map, int phaseNo);
    void LookAtBorder(const WarOperationData& map);
    void LookAtEnemy(const WarOperationData& map);
    void TakeTowns(const WarOperationData& map);

    StoryEvening& evening;
    std::set<std::string> fought;
    std::set<std::string> won;
};
