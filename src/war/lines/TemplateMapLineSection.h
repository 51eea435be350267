#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

class MeshRenderer;
class WarTile;
struct WarNavalBlockade;

// A piece of a drawn line, from one tile to the next.
class TemplateMapLineSection : public Component {
public:
    struct MapLineSettings {
        static void Describe(Description<MapLineSettings>& description);

        bool isChain = false;
        Color baseColor;
        Color scrollColor;
        float scrollSpeed = 0.0f; // marks a second
        bool invertScrollDirection = false;
        Color dotColor;
        Color pulseColor;
        float pulseSpeed = 0.0f; // a second
        float dotWidth = 0.0f;
        float originDotWidth = 0.0f;
        float width = 0.0f;
    };
    enum class SupplyLineSectionAlignmentState {
        Player = 0,
        Enemy = 1,
        Inactive = 2,
        PlayerBlockade = 3,
        EnemyBlockade = 4,
        InactiveBlockade = 5
    };

    static void Describe(Description<TemplateMapLineSection>& description);

    void SetupSupplyLine(const WarTile& startTile, const WarTile& endTile, bool isFirst);
    void SetupNavalBlockade(const WarNavalBlockade& blockade, const WarTile& startTile,
                            const WarTile& endTile, bool isFirst);

protected:
    void OnFrame() override;

private:
    using State = SupplyLineSectionAlignmentState;

    const MapLineSettings& GetMapLineSettings(State state) const;
    void Setup(const WarTile& startTile, const WarTile& endTile, bool isFirst, State state,
               bool isCut = false);
    static void ShowDot(MeshRenderer& dot, const WarTile& tile, float width, const MapLineSettings& look);

    Ref<MeshRenderer> lineRenderer;
    Ref<MeshRenderer> startDotMeshRenderer;
    Ref<MeshRenderer> endDotMeshRenderer;
    Ref<SceneObject> cut; // lies across the middle, where supplies stop at the other side's ground
    MapLineSettings playerMapLineSettings;
    MapLineSettings enemyMapLineSettings;
    MapLineSettings inactiveMapLineSettings;
    MapLineSettings playerBlockadeMapLineSettings;
    MapLineSettings enemyBlockadeMapLineSettings;
    MapLineSettings inactiveBlockadeMapLineSettings;

    float marksPerSecond = 0.0f;
    float pulsesPerSecond = 0.0f;
};
