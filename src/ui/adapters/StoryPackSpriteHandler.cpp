#include "ui/adapters/StoryPackSpriteHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Image.h"

static const ComponentClass<StoryPackSpriteHandler> registration("StoryPackSpriteHandler");

void StoryPackSpriteHandler::Describe(Description<StoryPackSpriteHandler>& description) {
    description.Field("image", &StoryPackSpriteHandler::image)
        .Field("spriteList", &StoryPackSpriteHandler::spriteList);
}

void StoryPackSpriteHandler::Use(std::size_t entry) {
    image->SetPicturePath(spriteList[entry].IsEmpty() ? spriteList.front() : spriteList[entry]);
}
