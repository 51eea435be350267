#include "ui/adapters/StoryPackTextHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"

static const ComponentClass<StoryPackTextHandler> registration;

void StoryPackTextHandler::Describe(Description<StoryPackTextHandler>& description) {
    description.Fields<&StoryPackTextHandler::text, &StoryPackTextHandler::textList>();
}

void StoryPackTextHandler::Use(std::size_t entry) {
    text->SetText(textList[entry].empty() ? textList.front() : textList[entry]);
}
