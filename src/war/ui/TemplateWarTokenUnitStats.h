#pragma once

#include "platform/tween/AnimationSettings.h"
#include "war/ui/MapPiece.h"

#include <string>

class CanvasGroup;
class Text;
class WarTile;
class WarToken;
class WarUnitTypeData;

// The four numbers of a unit: attack, defence, organization and support. On a card they are those of a type,
// on the map a plate shows what a unit is worth now.
class TemplateWarTokenUnitStats : public MapPiece {
public:
    static void Describe(Description<TemplateWarTokenUnitStats>& description);

    void Setup(); // empty
    void Setup(const WarUnitTypeData& unitType);
    void Setup(const Ref<WarToken>& unit); // filled once it is seen
    const Ref<WarToken>& GetWarToken() const { return currentWarToken; }

    // While it shows, the unit's tile is marked, wherever the unit goes.
    void SetShowing(bool state);
    std::optional<glm::vec3> PlaceOnMap() const override;

protected:
    void OnSwitchedOff() override;

private:
    void Fill();
    static std::string SupportOf(const WarToken& unit);
    static std::string SupportOf(const WarUnitTypeData& unitType);
    void MarkTile(const Ref<WarTile>& tile);

    Ref<Text> attackValue;
    Ref<Text> defenceValue;
    Ref<Text> organizationValue;
    Ref<Text> supportValue;
    Ref<CanvasGroup> canvasGroup;     // of a plate on the map
    Ref<SceneObject> playerHighlight; // whose side it is
    Ref<SceneObject> enemyHighlight;
    AnimationSettings animationSettings;

    Ref<WarToken> currentWarToken;
    Ref<WarTile> markedTile;
    bool isShowing = false;
    bool mustFill = false;
};
