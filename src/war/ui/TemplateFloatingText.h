#pragma once

#include "platform/graphics/Color.h"
#include "platform/tween/AnimationSettings.h"
#include "war/ui/MapPiece.h"

#include <string>

class CanvasGroup;
class Text;
class WarToken;

// A word or a number that rises over a unit and fades. It stops under the card of a fight, which would hide
// it.
class TemplateFloatingText : public MapPiece {
public:
    static void Describe(Description<TemplateFloatingText>& description);

    // Numbers have the icon of organization. Below it stand as many as have begun with it.
    void Setup(const Ref<WarToken>& unit, const std::string& words, const Color& color, bool hasIcon,
               int textsBelow);
    bool HasJustBegunOver(const Ref<WarToken>& unit) const;

    std::optional<glm::vec3> PlaceOnMap() const override;

protected:
    void OnFrame() override;
    void OnLateFrame() override;

private:
    float Height() const; // as far as it has risen
    std::optional<float> FindCardInWay() const;

    Ref<CanvasGroup> canvasGroup;
    Ref<Text> text;
    Ref<SceneObject> iconContainer;
    AnimationSettings animationSettings;
    float targetY = 0.05f; // how high it rises, in world units

    Ref<WarToken> currentToken;
    float elapsed = 0.0f;
    int countBelow = 0;
    std::optional<float> heightOfCard; // over the unit, in the view
};
