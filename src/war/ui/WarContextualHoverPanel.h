#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

#include <vector>

class CanvasGroup;
class Image;
class TemplateContextualEffect;
class Text;
class WarToken;

// Tells about the unit or city under the pointer: whose it is, how well it holds, and all that acts on it.
class WarContextualHoverPanel : public Component {
public:
    static void Describe(Description<WarContextualHoverPanel>& description);

    void Setup(const Ref<WarToken>& unit);
    // Its values or effects are others now.
    void Refresh(const Ref<WarToken>& unit);
    void Hide();

protected:
    void OnLateFrame() override;

private:
    void FillHeader(const WarToken& unit);
    void FillEffects(const WarToken& unit);
    void StayAboveStrip();
    void Fade(bool isIn);

    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> playerHeaderBackground;
    Ref<SceneObject> enemyHeaderBackground;
    Ref<Image> unitIcon;
    Ref<Text> headerText;
    Ref<Text> subHeaderText;
    Ref<Text> cityDefenceValueText;
    Color defaultDefenceColor;
    Color suppliedDefenceColor;
    Ref<SceneObject> imageContainer;
    Ref<Image> image;
    Ref<TemplateContextualEffect> templateContextualEffect;
    Ref<SceneObject> contextualEffectsContainer;
    std::vector<Ref<TemplateContextualEffect>> instantiatedContextualEffects;
    AnimationSettings animationSettings;

    Ref<WarToken> currentUnit;
    bool isShowing = false;
    bool hasChanged = false;
};
