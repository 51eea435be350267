#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

class Material;
class MeshRenderer;
class WarTile;
class WarToken;

// Colours the ground of each tile: who holds it, and what the player can do there now.
class WarTileColors : public Component {
public:
    struct WarTileBackgroundColor {
        static void Describe(Description<WarTileBackgroundColor>& description);

        Color tileColor{1.0f, 1.0f, 1.0f, 0.0f};
        bool gradientToggle = false; // along the border
        bool gradientIsTransparent = false;
        Color gradientColor;
        bool gradientPulseToggle = false;
    };
    struct WarTileOutlineColor {
        static void Describe(Description<WarTileOutlineColor>& description);

        Color outlineColor;
        bool outlineToggle = false;
        bool outlineGradientToggle = false;
        bool outlineGradientPulseToggle = false;
    };
    struct WarTilePatternColor {
        static void Describe(Description<WarTilePatternColor>& description);

        bool patternToggle = false;
        Color patternColor;
        float patternLines = 1.0f; // from west to east, in one unit of the world
    };

    static void Describe(Description<WarTileColors>& description);

    void SetTileColor(MeshRenderer& renderer, const Ref<WarToken>& tokenOnTile, const WarTile& tile) const;

    // A tile of which only the ground's colour is to be told is no mesh of its own: it is a wash on the map's
    // sheet, which WarGround paints.
    static bool IsWash(const Material& tile);
    void SetHatching(Material& sheet) const;

protected:
    void OnFrame() override;

private:
    const WarTileBackgroundColor& GetTileBackgroundColor(const Ref<WarToken>& token,
                                                         const WarTile& tile) const;
    const WarTileBackgroundColor& BackgroundInPlay(const Ref<WarToken>& token, const WarTile& tile) const;
    const WarTileOutlineColor& GetTileOutlineColor(const Ref<WarToken>& token, const WarTile& tile) const;
    const WarTileOutlineColor* OutlineOfMode(const Ref<WarToken>& token, const WarTile& tile) const;
    const WarTileOutlineColor* OutlineOfDeployment(const Ref<WarToken>& token, const WarTile& tile) const;
    const WarTilePatternColor& GetTilePatternColor(const Ref<WarToken>& token, const WarTile& tile) const;

    WarTileBackgroundColor defaultBackgroundColor;
    WarTileBackgroundColor notInteractableBackgroundColor;
    WarTileBackgroundColor deploymentBackgroundColor;
    WarTileBackgroundColor refundableBackgroundColor;
    WarTileBackgroundColor friendlyBackgroundColor;
    WarTileBackgroundColor enemyBackgroundColor;
    WarTileBackgroundColor emptySeaBackgroundColor;
    WarTileBackgroundColor battleBackgroundColor;
    WarTileBackgroundColor selectedBackgroundColor;
    WarTileOutlineColor defaultOutlineColor;
    WarTileOutlineColor selectedOutlineColor;
    WarTileOutlineColor highlightedOutlineColor;
    WarTileOutlineColor statEffectHighlightedOutlineColor;
    WarTileOutlineColor battleOutlineColor;
    WarTileOutlineColor bombOutlineColor;
    WarTileOutlineColor protectedOutlineColor;
    WarTileOutlineColor friendlyProtectedOutlineColor;
    WarTilePatternColor defaultPatternColor;
    WarTilePatternColor redPatternColor;
    WarTilePatternColor battlePatternColor;
};
