#pragma once

#include "war/ui/WarMapPanel.h"
#include "war/ui/WarMark.h"

#include <vector>

class TemplateTileStatusEffect;
class WarTile;

// A row of icons for what is special about a tile.
class WarTileStatusEffectsPanel : public WarMapPanel {
public:
    enum class WarTileStatusEffectType {
        Mountain = 0,
        FriendlyAntiAir = 1,
        EnemyAntiAir = 2,
        FriendlyCoastalArtillery = 3,
        EnemyCoastalArtillery = 4,
        FortLevel1 = 5,
        FortLevel2 = 6,
        EnemyAirfield = 7,
        FriendlyNavalBlockaded = 8,
        EnemyNavalBlockaded = 9,
        Objective = 10,
        SupplyLineConnectionBroken = 11
    };

    struct WarTileStatusEffect : WarMark {
        static void Describe(Description<WarTileStatusEffect>& description);

        WarTileStatusEffectType type = WarTileStatusEffectType::Mountain;
    };

    static void Describe(Description<WarTileStatusEffectsPanel>& description);

    // As the tile is now.
    void Setup(const Ref<WarTile>& tile);
    std::vector<WarMark> GetTileStatusEffects(const WarTile& tile) const;

protected:
    void OnWarFragmentEnd() override { RemoveAll(); }

private:
    void RemoveAll();

    std::vector<WarTileStatusEffect> warTileStatusEffect; // the first one of a type counts
    Ref<TemplateTileStatusEffect> templateTileStatusEffect;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateTileStatusEffect>> instantiatedTileStatusEffects;
};
