#include "war/ui/WarMark.h"

#include "platform/scene/Description.h"

void WarMark::Describe(Description<WarMark>& description) {
    description.Fields<&WarMark::name, &WarMark::icon, &WarMark::text>();
}
