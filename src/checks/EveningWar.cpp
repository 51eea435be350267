#include "checks/EveningWar.h"

#include "checks/GameScenes.h"
#include "checks/StoryEvening.h"
#include "flow/StepOffer.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "platform/assets/Assets.h"
#include "platform/dialogue/DialogueState.h"
#include "war/WarConfiguration.h"
#include "war/operations/WarFragmentEnd.h"
#include "war/operations/WarObjectiveData.h"
#include "war/operations/WarOperationData.h"
#include "war/operations/WarVariants.h"

#include <algorithm>

Ref<OperationData> EveningWar::OperationOf(const WarFragmentData& phase) {
    return ArticyDataManager::Find<OperationData>(phase.warFragmentProperties.operation);
}

bool EveningWar::NamesReport(const OperationData& operation) {
    return !operation.operationProperties.winReport.empty() ||
           !operation.operationProperties.loseReport.empty();
}

// The game shows one of both, or nothing.
bool EveningWar::HasReports(const OperationData& operation) {
    return ArticyDataManager::Find<ReportData>(operation.operationProperties.winReport) &&
           ArticyDataManager::Find<ReportData>(operation.operationProperties.loseReport);
}

void EveningWar::Fight(const WarFragmentData& phase) {
    const Ref<OperationData> operation = OperationOf(phase);
    const OperationProperties& properties = operation->operationProperties;
    const Ref<WarOperationData> map =
        GameScenes::FindOperation(evening.SceneName(), operation->nameInDatabase);
    if (!map)
        return; // told by the step that offers it
    LookAtEnemy(*map);
    const auto phaseNo =
        std::ranges::find(properties.phases, phase.nameInDatabase) - properties.phases.begin() + 1;
    if (phaseNo == 1)
        LookAtBorder(*map);
    if (properties.isTutorial)
        evening.PlayEvent(WarConfiguration::Instance()->tutorialStartingDecisionNameInDatabase);
    else
        TakeTowns(*map);
    for (const std::string& event : EventsOf(*map, static_cast<int>(phaseNo)))
        evening.PlayEvent(event);
    for (const TileUnitActionEvent& event : OpenEvents(map->tileUnitActionEvents))
        if (evening.choose(2) == 1)
            ArticyLuaHelper::Run(event.instruction);
    for (const std::string& dead : {properties.totalPlayerDeadVariable, properties.totalEnemyDeadVariable})
        if (!dead.empty())
            DialogueState::WriteVariable(dead, static_cast<int>(3 * evening.choose(3)));
    fought.insert(operation->nameInDatabase);
    if (DialogueState::ReadVariable(properties.resultVariable).AsBool())
        won.insert(operation->nameInDatabase);
}

static bool IsTaken(const std::string& tile, const WarOperationData& map) {
    using Units = std::vector<ConditionalWarTokenData>;
    const auto isAmong = [&](const Units& units, const Units& overrides) {
        const auto there =
            Resolve(units, overrides, &ConditionalWarTokenData::tokens, &WarTokenData::startingTileName);
        return std::ranges::count(there, tile, &WarTokenData::startingTileName) > 0;
    };
    return isAmong(map.enemyTokens, map.enemyTokenOverrides) ||
           isAmong(map.enemyCityTokens, map.enemyCityTokenOverrides) ||
           isAmong(map.playerCityTokens, map.playerCityTokenOverrides);
}

// The war begins when there is a unit or a town on each tile at the border, and the player can't place one
// elsewhere.
void EveningWar::LookAtBorder(const WarOperationData& map) {
    for (const WarTileData& tile :
         Resolve(map.tileData, map.tileDataOverrides, &ConditionalWarTileData::tiles, &WarTileData::tileName))
        if (tile.isBorderTile && !tile.isInitialDeploymentTile && !IsTaken(tile.tileName, map))
            evening.complaints.insert({map.operationNameInDatabase, 0,
                                       "this can't begin: \"" + tile.tileName +
                                           "\" lies at the border, but nobody stands there, and it isn't for "
                                           "the initial deployment"});
}

// Without a word about it a unit is the player's.
void EveningWar::LookAtEnemy(const WarOperationData& map) {
    for (const auto* units : {&map.enemyTokens, &map.enemyCityTokens})
        if (const ConditionalWarTokenData* const open = FirstOpen(*units))
            for (const WarTokenData& token : open->tokens)
                if (token.allegiance != WarAllegiance::Enemy)
                    evening.complaints.insert({map.operationNameInDatabase, 0,
                                               "the enemy's unit on \"" + token.startingTileName +
                                                   "\" is the player's: it needs allegiance=\"Enemy\""});
}

// Those of its turns in their order, and between them what happens on tiles, or never does.
std::vector<std::string> EveningWar::EventsOf(const WarOperationData& map, int phaseNo) {
    std::vector<std::string> names;
    for (const WarFlowEvent& event : OpenEvents(map.warFlowEvents))
        if (event.phaseNo == phaseNo)
            names.push_back(event.storyFragmentNameInDatabase);
    const auto mix = [&](const auto& events) {
        for (const auto& event : events)
            if (evening.choose(2) == 1)
                names.insert(names.begin() + static_cast<std::ptrdiff_t>(evening.choose(names.size() + 1)),
                             event.storyFragmentNameInDatabase);
    };
    mix(OpenEvents(map.tileAllegianceChangeEvents));
    mix(OpenEvents(map.onStartBattleEvents));
    return names;
}

bool EveningWar::IsEvent(std::string_view fragment) {
    const auto opens = [&](const auto& variants) {
        for (const auto& variant : variants)
            for (const auto& event : variant.events)
                if (event.storyFragmentNameInDatabase == fragment)
                    return true;
        return false;
    };
    return fragment == WarConfiguration::Instance()->tutorialStartingDecisionNameInDatabase ||
           std::ranges::any_of(GameScenes::Operations(), [&](const Ref<WarOperationData>& map) {
               return opens(map->warFlowEvents) || opens(map->tileAllegianceChangeEvents) ||
                      opens(map->onStartBattleEvents);
           });
}

void EveningWar::TakeTowns(const WarOperationData& map) {
    for (const auto* towns : {&map.playerCityTokens, &map.enemyCityTokens})
        if (const ConditionalWarTokenData* const open = FirstOpen(*towns))
            for (const WarTokenData& token : open->tokens)
                if (token.unitType->IsCity())
                    token.unitType->SetIsCityCaptured(evening.choose(2) == 1);
}

void EveningWar::EndOperationIfOver(const WarFragmentData& phase) {
    const Ref<OperationData> operation = OperationOf(phase);
    if (!WarFragmentEnd::IsOver(phase, *operation))
        return;
    operation->FinishOperation();
    WarFragmentEnd::RunResult(*operation);
}

// --- objectives

static Ref<WarObjectiveData> FindObjective(const std::string& name) {
    return Assets::Load<WarObjectiveData>("labels/war/" + name + ".xml");
}

void EveningWar::StartObjective(const std::string& objective) {
    ArticyLuaHelper::Run(FindObjective(objective)->onStart);
    if (evening.choose(2) == 1)
        CompleteObjective(objective);
}

void EveningWar::CompleteObjective(const std::string& objective) {
    ArticyLuaHelper::Run(FindObjective(objective)->onComplete);
}
