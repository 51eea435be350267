#include "ui/framework/StoryText.h"

#include "core/util/StringExtensions.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Text.h"

bool StoryText::Show(const Ref<Text>& text, std::string_view words) {
    text->SetText(StringExtensions::ToVariableFormatted(words));
    text->Object().SetActive(!words.empty());
    return !words.empty();
}
