#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

#include <string>

struct AssetPath;
class CanvasGroup;
class Image;
class Text;

// One cover of the whole screen: a title, a picture, and the sign that something is being loaded.
class TemplateFade : public Component {
public:
    static void Describe(Description<TemplateFade>& description);

    void Setup(const std::string& titleText, const AssetPath& picture);
    void Show();
    // Stays for the delay time, then fades out and is gone.
    void Hide();
    float GetFadeTime() const { return fadeAnimationSettings.duration; }
    static constexpr float GetDelayTime() { return 4.0f; }

private:
    Ref<Text> title;
    Ref<Text> pictureTitle; // beside what the picture shows
    Ref<Image> backgroundImage;
    Ref<SceneObject> drawing; // on covers without a picture, through which it would shine while they fade
    Ref<Text> loadingText;
    Ref<SceneObject> loadingPlate; // under it, where there is a picture
    Ref<CanvasGroup> fadeCanvasGroup;
    AnimationSettings fadeAnimationSettings;
    AnimationSettings titleTextAnimationSettings;
    AnimationSettings loadingTextAnimationSettings;
};
