#include "ui/adapters/StoryPackSpriteHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Image.h"

static const ComponentClass<StoryPackSpriteHandler> registration;

void StoryPackSpriteHandler::Describe(Description<StoryPackSpriteHandler>& description) {
    description.Fields<&StoryPackSpriteHandler::image, &StoryPackSpriteHandler::spriteList>();
}

void StoryPackSpriteHandler::Use(std::size_t entry) {
    image->SetPicturePath(spriteList[entry].IsEmpty() ? spriteList.front() : spriteList[entry]);
}
