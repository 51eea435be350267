#include "ui/framework/texts/StoryText.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

bool StoryText::Show(const Ref<Text>& text, std::string_view words) {
    text->SetText(StringExtensions::ToVariableFormatted(words));
    text->Object().SetActive(!words.empty());
    return !words.empty();
}

std::string StoryText::WithLinks(std::string_view words, std::string_view ownTitle) {
    return StringExtensions::ToHyperlinkFormatted(StringExtensions::ToVariableFormatted(words), ownTitle);
}

void StoryText::ShowPage(const Ref<Text>& text, std::string_view words) {
    text->SetText(WithLinks(words));
    if (ScrollView* view = text->Object().GetInParents<ScrollView>())
        view->SetVerticalPosition(1.0f);
}
