#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <string_view>

class Image;
class Text;
struct TutorialPageProperties;

// A page of a tutorial: a picture, wide or tall, and what it is about.
class TemplateTutorialPage : public Component {
public:
    static void Describe(Description<TemplateTutorialPage>& description);

    void Setup(const TutorialPageProperties& page);

    // "\n" and the like become what they stand for; what isn't such a sequence stays as it is written.
    static std::string Unescaped(std::string_view text);

private:
    Ref<Text> title;
    Ref<Text> description;
    Ref<Image> wideImage; // above the text
    Ref<Image> tallImage; // beside it
};
