#pragma once

#include "platform/scene/Ref.h"

#include <string_view>

class Text;

// The story's texts on the screen, with their variables filled in.
class StoryText {
public:
    // A text that has nothing to say isn't there. Answers whether it is.
    static bool Show(const Ref<Text>& text, std::string_view words);
};
