#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class Image;
class RectTransform;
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

private:
    void OnValueChanged(bool state);

    Ref<Toggle> toggle;
    Ref<RectTransform> card;
    Ref<Image> icon;
    Ref<Text> nameText;
    Ref<SceneObject> doneIndicatorRect;
    Ref<SceneObject> comingSoonIndicatorRect;
    Ref<SceneObject> newReleaseIndicatorRect;
    AnimationSettings animationSettings;

    Ref<StoryPackData> storyPackData;
    bool isNewRelease = false;
};
