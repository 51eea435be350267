#pragma once

#include "platform/scene/FieldSource.h"
#include "war/ui/BattleCardPlace.h"
#include "war/ui/MapPiece.h"

#include <vector>

class Image;
class Slider;
class TemplateBattleTokenStat;
class Text;
class WarBattle;
class WarToken;

// The card of a battle, at the two who fight: the player at the left, the enemy at the right.
//
// Its slider tells how the next turn ends: it has moved towards the side that loses, by what that loses.
// Unfolded, the card also tells why.
class TemplateBattle : public MapPiece {
public:
    static void Describe(Description<TemplateBattle>& description);

    void Setup(const Ref<WarBattle>& battle);
    const Ref<WarBattle>& GetCurrentBattle() const { return currentBattle; }
    // It is over, or one of the two is gone.
    bool IsPast() const;
    void Show(); // unfolded
    void Hide(); // folded
    void RemoveSupporters();

    // Where it hides least. It stays there until it is asked again, or shows another battle.
    void FindPlace(const std::vector<Rectangle>& otherCards);
    bool HasPlace() const { return side.has_value(); }
    Rectangle GetArea() const; // unfolded, in pixels of the screen
    std::optional<glm::vec3> PlaceOnMap() const override;
    // Unless it is unfolded: moved out from there, it would be taken for that of a neighbour.
    void HideUnderBars();

private:
    void ShowStrength(const WarToken& players);
    void ShowNextTurn(const WarToken& players);
    void ShowSupporters(bool isPlayerAttacker);
    const AssetPath& KindIcon() const;
    glm::vec2 GetSize() const;

    Ref<Slider> battleStatusSlider;
    Ref<SceneObject> sliderLeftArrow; // pushes towards the enemy
    Ref<SceneObject> sliderRightArrow;
    Ref<Image> battleTypeImage;
    AssetPath landBattleSprite;
    AssetPath navalBattleSprite;
    AssetPath siegeBattleSprite;
    Ref<Text> playerOrganizationText;
    Ref<Text> enemyOrganizationText;
    Ref<Text> playerDamageText;
    Ref<Text> enemyDamageText;
    Ref<SceneObject> battleStatsContainer;
    Ref<Text> playerStrengthText; // attack or defence
    Ref<Text> enemyStrengthText;
    Ref<TemplateBattleTokenStat> templateBattleTokenStat;
    Ref<SceneObject> tokenStatsContainer;
    std::vector<Ref<TemplateBattleTokenStat>> instantiatedBattleTokenStats;

    Ref<WarBattle> currentBattle;
    std::optional<BattleCardPlace::Side> side;
};
