#include "ui/adapters/StoryPackColorHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Graphic.h"

static const ComponentClass<StoryPackColorHandler> registration("StoryPackColorHandler");

void StoryPackColorHandler::Describe(Description<StoryPackColorHandler>& description) {
    description.Field("image", &StoryPackColorHandler::image)
        .Field("colorList", &StoryPackColorHandler::colorList);
}

void StoryPackColorHandler::Use(std::size_t entry) {
    image->SetColor(colorList[entry]);
}
