#pragma once

#include "war/ui/WarMapPanel.h"

#include <vector>

class TemplateWarTokenUnitStats;
class WarTile;
class WarToken;

// A plate for each unit that is no city, with what it is worth.
//
// Those are seen that decide the next order: of the selected unit, and of the one under the pointer or chosen
// by touch. In the stats mode so are all units around the middle of the screen. The main units of a battle
// have its card, which the plate of the selected unit would cover while the player points at them.
class WarTokenUnitStatsPanel : public WarMapPanel {
public:
    static void Describe(Description<WarTokenUnitStatsPanel>& description);

    // One for each unit that is there now.
    void Setup();
    // Refreshes the one that the unit has, if any.
    void Setup(const Ref<WarToken>& unit);
    void Show(const Ref<WarToken>& unit);
    void HideAll();
    void ToggleShowStats(bool state);
    bool IsShowingStats() const { return isShowingStats; }

protected:
    void OnWarFragmentEnd() override { HideAll(); }
    void OnLateFrame() override;

private:
    void FindTilesAroundCenter();
    bool IsAsked(const Ref<WarToken>& unit) const;

    Ref<TemplateWarTokenUnitStats> templateWarTokenUnitStats;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateWarTokenUnitStats>> instantiatedWarTokenUnitStats;
    int tileAdjacencyLevel = 2;

    Ref<WarToken> currentWarToken; // under the pointer
    bool isShowingStats = false;
    Ref<WarTile> currentScreenCenterWarTile;
    std::vector<Ref<WarTile>> tilesAroundCenter;
};
