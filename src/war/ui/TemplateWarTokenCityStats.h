#pragma once

#include "platform/tween/AnimationSettings.h"
#include "war/ui/MapPiece.h"

class CanvasGroup;
class Text;
class WarToken;

// The plate of one city: its name, and how well it holds.
class TemplateWarTokenCityStats : public MapPiece {
public:
    static void Describe(Description<TemplateWarTokenCityStats>& description);

    void Setup(const Ref<WarToken>& city);
    const Ref<WarToken>& GetWarToken() const { return currentWarToken; }
    // The objectives of its tile make room for it.
    void Show();
    void Hide();
    std::optional<glm::vec3> PlaceOnMap() const override;

private:
    Ref<Text> cityName;
    Ref<Text> defenceValue;
    Ref<Text> organizationValue;
    Ref<SceneObject> playerBackground;
    Ref<SceneObject> enemyBackground;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;

    Ref<WarToken> currentWarToken;
    bool isShowing = false;
};
