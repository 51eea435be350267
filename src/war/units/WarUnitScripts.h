#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "war/units/WarToken.h"

#include <string>

// What the story's scripts can do with units. Tiles are named without "Tile_"; sides and effects in any
// letter case. What isn't there, or isn't known, changes nothing.
class WarUnitScripts : public Component {
public:
    static void Describe(Description<WarUnitScripts>& description);

    // Whoever stands there is pushed aside.
    void MoveWarToken(const std::string& originTileName, const std::string& targetTileName);
    void SpawnWarToken(const std::string& unitTypeName, const std::string& targetTileName,
                       const std::string& allegianceName);
    void DestroyPlayerWarToken(const std::string& targetTileName);
    void DestroyEnemyWarToken(const std::string& targetTileName);
    void DestroyWarToken(const std::string& targetTileName);
    void RemoveWarTokensOfType(const std::string& typeName, const std::string& allegianceName);
    void SpawnEnemyReinforcementTokenOnSupplyLine(const std::string& unitType);
    void SpawnEnemyResistanceTokenAroundCity(const std::string& cityName);
    void AddTokenToNavalAttackTargets(const std::string& tileName);
    void AddWarTokenStatusEffect(const std::string& tileName, const std::string& statusEffectName);
    void RemoveWarTokenStatusEffect(const std::string& tileName, const std::string& statusEffectName);

protected:
    void OnCreated() override;

private:
    void SetEffect(const std::string& tileName, const std::string& statusEffectName, bool isOn);
};
