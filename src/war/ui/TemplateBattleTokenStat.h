#pragma once

#include "war/ui/MapPiece.h"

class Text;
class WarToken;

// What a supporter adds to its battle, on a plate over it.
class TemplateBattleTokenStat : public MapPiece {
public:
    enum class BattleTokenStatType { PlayerSupport = 0, EnemySupport = 1 };

    static void Describe(Description<TemplateBattleTokenStat>& description);

    void Setup(const Ref<WarToken>& unit, BattleTokenStatType type);
    std::optional<glm::vec3> PlaceOnMap() const override;

private:
    Ref<Text> statText;
    Ref<SceneObject> playerBackground;
    Ref<SceneObject> enemyBackground;
    Ref<WarToken> currentToken;
};
