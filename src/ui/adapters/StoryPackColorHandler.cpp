#include "ui/adapters/StoryPackColorHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Graphic.h"

static const ComponentClass<StoryPackColorHandler> registration;

void StoryPackColorHandler::Describe(Description<StoryPackColorHandler>& description) {
    description.Fields<&StoryPackColorHandler::image, &StoryPackColorHandler::colorList>();
}

void StoryPackColorHandler::Use(std::size_t entry) {
    image->SetColor(colorList[entry]);
}
