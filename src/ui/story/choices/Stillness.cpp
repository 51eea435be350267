#include "ui/story/choices/Stillness.h"

#include "platform/scene/Description.h"

static const ComponentClass<Stillness> registration("Stillness");

void Stillness::Describe(Description<Stillness>& description) {
    description.Inherits<PopupPanel>();
}
