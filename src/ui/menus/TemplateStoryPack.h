#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

#include <vector>

class Graphic;
class Image;
class RectTransform;
class Selectable;
class StoryPackData;
class Text;
class Toggle;

// The card of a story pack in the story selection. The chosen one is larger than the others.
class TemplateStoryPack : public Component {
public:
    static void Describe(Description<TemplateStoryPack>& description);

    void Setup(const Ref<StoryPackData>& storyPack);
    const Ref<StoryPackData>& GetStoryPackData() const { return storyPackData; }
    // Choosing tells the story selection, also when this card was chosen already.
    void SetToggleState(bool state);
    Ref<Selectable> Control() const;

private:
    void OnValueChanged(bool state);
    void Paint();
    void BringIntoView(); // among more cards than there is room for

    Ref<Toggle> toggle;
    Ref<RectTransform> card;
    Ref<Image> icon;
    Ref<Text> nameText;
    Ref<SceneObject> doneIndicatorRect;
    Ref<SceneObject> comingSoonIndicatorRect;
    Ref<SceneObject> newReleaseIndicatorRect;
    // What has the country's colour, and each pack's colour.
    std::vector<Ref<Graphic>> countryAreas;
    std::vector<Color> countryColors;
    AnimationSettings animationSettings;

    Ref<StoryPackData> storyPackData;
    bool isNewRelease = false;
};
