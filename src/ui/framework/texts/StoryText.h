#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <string_view>

class Text;

// The story's texts on the screen, with their variables filled in.
class StoryText {
public:
    // A text that has nothing to say isn't there. Answers whether it is.
    static bool Show(const Ref<Text>& text, std::string_view words);
    // What the variables hold may be a link, too.
    static std::string WithLinks(std::string_view words, std::string_view ownTitle = {});
    // One to read, with its links. Its view may stand where the text before ended, and goes to the beginning.
    static void ShowPage(const Ref<Text>& text, std::string_view words);
};
