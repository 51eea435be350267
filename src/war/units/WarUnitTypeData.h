#pragma once

#include "saves/WarKinds.h"
#include "war/NamedAsset.h"

#include <string>
#include <string_view>
#include <vector>

// A type of unit: what its units are, how strong, and where the story counts them.
//
// The counts stand in the story's variables only, so its scripts, the training of units and the war share
// them. Files lie in loadable/War/Unit Types, named "Group_Type": "Enemy_Tanks".
class WarUnitTypeData : public NamedAsset<WarUnitTypeData> {
public:
    enum class UnitType { LandUnit = 0, NavalUnit = 1, City = 2, AirUnit = 3 };
    enum class UnitAlignment { VexlanArmy = 0, HouseDovrek = 1, HousePellam = 2, HouseCorvane = 3 };

    static void Describe(Description<WarUnitTypeData>& description);
    static Ref<WarUnitTypeData> Named(const std::string& name);
    static std::vector<Ref<WarUnitTypeData>> All(); // that have a file

    // Of the player's units. None is ever below 0, and the tutorial changes none of them.
    int UnitTotalCount() const; // free to be deployed
    void SetUnitTotalCount(int count) const;
    int UnitDeadCount() const;
    void SetUnitDeadCount(int count) const;
    int UnitDeployedCount() const;
    void SetUnitDeployedCount(int count) const;
    int UnitInTrainingCount() const;
    void SetUnitInTrainingCount(int count) const;
    int UnitOnMissionCount() const;
    bool IsCityCaptured() const;
    void SetIsCityCaptured(bool isCaptured) const;

    bool CanMoveToTileType(TileType tileType) const;
    bool IsCity() const { return unitType == UnitType::City; }
    bool IsLandUnit() const { return unitType == UnitType::LandUnit; }
    bool IsNavalUnit() const { return unitType == UnitType::NavalUnit; }
    bool IsAirUnit() const { return unitType == UnitType::AirUnit; }
    // "Tanks" for "Enemy_Tanks"; empty for a name without a group.
    std::string_view TypeWithoutGroup() const;

    UnitType unitType = UnitType::LandUnit;
    UnitAlignment unitAlignment = UnitAlignment::VexlanArmy;
    std::string unitName; // a city's own name
    std::string unitDescription;
    int organization = 0;
    int attack = 0;
    int defence = 0;
    int landSupport = 0;
    int navalSupport = 0;
    bool isTrainable = false;
    bool fastMoveOnSupplyLine = false;
    bool skipMountainPenalty = false;
    bool mountainBattleCrossingAttackPenalty = false;
    bool canBlockade = false;

    // Names of the story's variables.
    std::string unitTotalCountVariableName;
    std::string unitDeadCountVariableName;
    std::string unitDeployedCountVariableName;
    std::string unitInTrainingCountVariableName;
    std::string unitOnMissionCountVariableName;
    std::string isCityCapturedVariableName;

    int trainingManpowerCost = 0;
    int trainingEquipmentCost = 0;
    int trainingTanksCost = 0;
    int trainingTrucksCost = 0;
    int trainingShipsCost = 0;
    int trainingSubmarinesCost = 0;
    int trainingBomberPlanesCost = 0;
    int trainingFighterPlanesCost = 0;

    std::string unitImage;      // a picture's path
    std::string deploymentIcon; // in the folder Icons
    float modelScale = 1.0f;
};

// Files write a type as its name; as a Ref it would be an object of the scene.
template <>
struct IsRef<Ref<WarUnitTypeData>> : std::false_type {};
void ReadRecord(const FieldSource& source, Ref<WarUnitTypeData>& unitType);
void CopyRecord(const Ref<WarUnitTypeData>& from, Ref<WarUnitTypeData>& to, const CopyMap& copies);
