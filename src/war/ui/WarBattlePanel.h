#pragma once

#include "platform/graphics/Rectangle.h"
#include "war/ui/WarMapPanel.h"

#include <optional>
#include <vector>

class TemplateBattle;
class WarBattle;
class WarTile;

// A card for each battle, with both sides' strengths.
class WarBattlePanel : public WarMapPanel {
public:
    static void Describe(Description<WarBattlePanel>& description);

    // Makes the card of a battle that has begun.
    void Setup(const Ref<WarBattle>& battle);
    void RemoveBattle(const Ref<WarBattle>& battle);
    // Fills all cards anew, at the end of the frame: the enemy's turn asks for it dozens of times in one.
    void UpdateAllBattles() { mustUpdate = true; }
    // Unfolds this card alone.
    void ShowBattle(const Ref<WarBattle>& battle);
    void HideAllBattles();
    // The card of the fight that this tile is in lies higher on the screen than its unit.
    bool IsCardAbove(const WarTile& tile) const;
    // The lower edge of the lowest card that reaches into this area, both in pixels of the screen.
    std::optional<float> EdgeIn(const Rectangle& area) const;

protected:
    void OnWarFragmentStart() override;
    void OnWarFragmentEnd() override { RemoveAllBattles(); }
    void OnLateFrame() override;

private:
    void RemoveAllBattles();
    // Finds places for new cards, and for all after a zoom and the enemy's moves. More often they would jump.
    void Arrange();
    void RemoveCard(const Ref<TemplateBattle>& card);
    Ref<TemplateBattle> FindCardOf(const Ref<WarBattle>& battle) const;

    Ref<TemplateBattle> templateBattle;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateBattle>> instantiatedBattles;
    bool mustUpdate = false;
    float arrangedZoom = 0.0f;
    bool wasEnemysTurn = false;
};
