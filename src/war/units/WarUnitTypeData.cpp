#include "war/units/WarUnitTypeData.h"

#include "core/GameManager.h"
#include "narrative/StoryFiles.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"
#include "util/AssetLoader.h"
#include "war/operations/WarOperationManager.h"
#include "war/units/NationsArmy.h"

#include <algorithm>

static const StoryFiles files("loadable/War/Unit Types", &StoryFiles::Read<WarUnitTypeData>,
                              {{"unitTotalCountVariableName", Means::Variable},
                               {"unitDeadCountVariableName", Means::Variable},
                               {"unitDeployedCountVariableName", Means::Variable},
                               {"unitInTrainingCountVariableName", Means::Variable},
                               {"unitOnMissionCountVariableName", Means::Variable},
                               {"isCityCapturedVariableName", Means::Variable}});

void WarUnitTypeData::Describe(Description<WarUnitTypeData>& description) {
    using Self = WarUnitTypeData;
    description.Fields<
        &Self::unitType, &Self::unitAlignment, &Self::unitName, &Self::unitDescription, &Self::organization,
        &Self::attack, &Self::defence, &Self::landSupport, &Self::navalSupport, &Self::isTrainable,
        &Self::fastMoveOnSupplyLine, &Self::skipMountainPenalty, &Self::mountainBattleCrossingAttackPenalty,
        &Self::canBlockade, &Self::unitTotalCountVariableName, &Self::unitDeadCountVariableName,
        &Self::unitDeployedCountVariableName, &Self::unitInTrainingCountVariableName,
        &Self::unitOnMissionCountVariableName, &Self::isCityCapturedVariableName, &Self::trainingManpowerCost,
        &Self::trainingEquipmentCost, &Self::trainingTanksCost, &Self::trainingTrucksCost,
        &Self::trainingShipsCost, &Self::trainingSubmarinesCost, &Self::trainingBomberPlanesCost,
        &Self::trainingFighterPlanesCost, &Self::unitImage, &Self::deploymentIcon, &Self::modelScale>();
}

Ref<WarUnitTypeData> WarUnitTypeData::Named(const std::string& name) {
    return AssetLoader::LoadAsset<WarUnitTypeData>(name.empty() ? "" : "War/Unit Types/" + name,
                                                   AssetLoader::FileExtension::DataAsset);
}

std::vector<Ref<WarUnitTypeData>> WarUnitTypeData::All() {
    std::vector<Ref<WarUnitTypeData>> all;
    for (const std::string& path : Assets::List("loadable/War/Unit Types"))
        if (Ref<WarUnitTypeData> type = Assets::Load<WarUnitTypeData>(path))
            all.push_back(std::move(type));
    return all;
}

void ReadRecord(const FieldSource& source, Ref<WarUnitTypeData>& unitType) {
    unitType = WarUnitTypeData::Named(std::string(source.Text()));
    if (!unitType && !source.Text().empty())
        source.Fail("the name of a unit type");
}

void CopyRecord(const Ref<WarUnitTypeData>& from, Ref<WarUnitTypeData>& to, const CopyMap&) {
    to = from;
}

static bool IsTutorialPlayed() {
    return GameManager::IsInWarOperation() && WarOperationManager::IsTutorial();
}

static int ReadCount(const std::string& variable) {
    return std::max(0, DialogueState::ReadVariable(variable).AsInt());
}

static void WriteCount(const std::string& variable, int count) {
    if (variable.empty() || IsTutorialPlayed())
        return;
    DialogueState::WriteVariable(variable, std::max(0, count));
    NationsArmy::SetGrandTotals();
}

int WarUnitTypeData::UnitTotalCount() const {
    return ReadCount(unitTotalCountVariableName);
}
void WarUnitTypeData::SetUnitTotalCount(int count) const {
    WriteCount(unitTotalCountVariableName, count);
}
int WarUnitTypeData::UnitDeadCount() const {
    return ReadCount(unitDeadCountVariableName);
}
void WarUnitTypeData::SetUnitDeadCount(int count) const {
    WriteCount(unitDeadCountVariableName, count);
}
int WarUnitTypeData::UnitDeployedCount() const {
    return ReadCount(unitDeployedCountVariableName);
}
void WarUnitTypeData::SetUnitDeployedCount(int count) const {
    WriteCount(unitDeployedCountVariableName, count);
}
int WarUnitTypeData::UnitInTrainingCount() const {
    return ReadCount(unitInTrainingCountVariableName);
}
void WarUnitTypeData::SetUnitInTrainingCount(int count) const {
    WriteCount(unitInTrainingCountVariableName, count);
}
int WarUnitTypeData::UnitOnMissionCount() const {
    return ReadCount(unitOnMissionCountVariableName);
}

bool WarUnitTypeData::IsCityCaptured() const {
    return !IsTutorialPlayed() && DialogueState::ReadVariable(isCityCapturedVariableName).AsBool();
}

void WarUnitTypeData::SetIsCityCaptured(bool isCaptured) const {
    if (!isCityCapturedVariableName.empty() && !IsTutorialPlayed())
        DialogueState::WriteVariable(isCityCapturedVariableName, isCaptured);
}

bool WarUnitTypeData::CanMoveToTileType(TileType tileType) const {
    return tileType == TileType::Land ? IsLandUnit() : IsNavalUnit();
}

std::string_view WarUnitTypeData::TypeWithoutGroup() const {
    const std::vector<std::string_view> parts = Split(AssetName(), '_');
    return parts.size() > 1 ? parts[1] : std::string_view();
}
