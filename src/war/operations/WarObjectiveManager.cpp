#include "war/operations/WarObjectiveManager.h"

#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/assets/Assets.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/WarNames.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

static const ComponentClass<WarObjectiveManager> registration;
static const ManagerClass<WarObjectiveManager> slot;

namespace {

constexpr const char* label = "war"; // of the files
constexpr const char* cityIcon = "ui_icon_star";
constexpr const char* storyIcon = "ui_icon_objective";

void TellOfTown(const char* title, const WarToken& town) {
    WarScreen::Tell(title, "Capture " + town.Type().unitName, cityIcon, town.GetCurrentWarTile());
}

} // namespace

void WarObjectiveManager::Describe(Description<WarObjectiveManager>&) {}

void WarObjectiveManager::OnCreated() {
    FunctionRegistry::Register(this, "StartObjective", &WarObjectiveManager::StartObjective,
                               {WarNames::Objective});
    FunctionRegistry::Register(this, "CompleteObjective", &WarObjectiveManager::CompleteObjective,
                               {WarNames::Objective});
    allObjectives = Assets::LoadGroup<WarObjectiveData>(label);
}

void WarObjectiveManager::Setup() {
    for (const Ref<WarObjectiveData>& objective : allObjectives)
        objective->state = WarObjectiveState::Inactive;
}

void WarObjectiveManager::SetupFromSaveData(const std::vector<WarSaveData::WarObjectiveSaveData>& saved) {
    for (const Ref<WarObjectiveData>& objective : allObjectives) {
        const auto record = std::ranges::find(saved, objective->AssetName(),
                                              &WarSaveData::WarObjectiveSaveData::objectiveDataName);
        if (record == saved.end())
            continue;
        objective->state = record->state;
        if (objective->state == WarObjectiveState::Active)
            WarScreen::ShowObjective(objective);
    }
}

void WarObjectiveManager::OnTileAllegianceChange(const WarTile& tile) {
    const bool isTaken = tile.IsHeldBy(WarAllegiance::Player);
    if (const Ref<WarToken>& unit = tile.GetCurrentToken(); unit && unit->IsCity()) {
        if (isTaken)
            WarScreen::RemoveCityObjective(unit);
        else
            WarScreen::ShowCityObjective(unit);
        if (isTaken || !War().IsOutOfTurns()) // what is lost at the very end is told as missed
            TellOfTown(isTaken ? "Objective Completed" : "New Objective", *unit);
        return;
    }
    for (const Ref<WarObjectiveData>& objective : allObjectives)
        if (isTaken && objective->state == WarObjectiveState::Active &&
            objective->tileName == tile.TileName())
            Complete(objective);
}

void WarObjectiveManager::TellMissed() const {
    for (const Ref<WarToken>& town : Units().GetCityTokens())
        if (town->IsEnemys())
            TellOfTown("Objective Missed", *town);
    for (const Ref<WarObjectiveData>& objective : allObjectives) {
        const Ref<WarTile> tile = objective->GetTile();
        const bool isOfTown = tile && tile->GetCurrentToken() && tile->GetCurrentToken()->IsCity();
        if (objective->state == WarObjectiveState::Active && !isOfTown) // the town is told of already
            WarScreen::Tell("Objective Missed", objective->objectiveName, storyIcon, tile);
    }
}

Ref<WarObjectiveData> WarObjectiveManager::Find(const std::string& objectiveName) const {
    const auto found =
        std::ranges::find(allObjectives, objectiveName,
                          [](const Ref<WarObjectiveData>& objective) { return objective->AssetName(); });
    if (found != allObjectives.end())
        return *found;
    Console::Error("Objective not found: " + objectiveName);
    return nullptr;
}

void WarObjectiveManager::StartObjective(const std::string& objectiveName) {
    if (const Ref<WarObjectiveData> objective = Find(objectiveName))
        Start(objective);
}

void WarObjectiveManager::CompleteObjective(const std::string& objectiveName) {
    if (const Ref<WarObjectiveData> objective = Find(objectiveName))
        Complete(objective);
}

void WarObjectiveManager::Start(const Ref<WarObjectiveData>& objective) {
    objective->state = WarObjectiveState::Active;
    ArticyLuaHelper::Run(objective->onStart);
    const Ref<WarTile> tile = objective->GetTile();
    if (tile && tile->IsHeldBy(WarAllegiance::Player)) {
        Complete(objective);
        return;
    }
    WarScreen::ShowObjective(objective);
    WarScreen::Tell("New Objective", objective->objectiveName, storyIcon, tile);
}

void WarObjectiveManager::Complete(const Ref<WarObjectiveData>& objective) {
    if (objective->state == WarObjectiveState::Complete)
        return;
    objective->state = WarObjectiveState::Complete;
    ArticyLuaHelper::Run(objective->onComplete);
    WarScreen::RemoveObjective(objective);
    WarScreen::Tell("Objective Completed", objective->objectiveName, storyIcon, objective->GetTile());
}
