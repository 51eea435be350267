#include "war/ui/WarMark.h"

#include "platform/scene/Description.h"

void WarMark::Describe(Description<WarMark>& description) {
    description.Field("name", &WarMark::name).Field("icon", &WarMark::icon).Field("text", &WarMark::text);
}
