#pragma once

#include "platform/scene/Component.h"

#include <string>

class Image;
class StoryPackData;
class Text;

// The button that rolls the credits of a story.
class TemplateCreditsStory : public Component {
public:
    static void Describe(Description<TemplateCreditsStory>& description);

    void Setup(const StoryPackData& story);

private:
    void OnClick();

    Ref<Image> picture;
    Ref<Text> nameText;
    std::string storyPackName;
};
