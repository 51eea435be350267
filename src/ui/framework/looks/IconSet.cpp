#include "ui/framework/looks/IconSet.h"

#include "platform/scene/Description.h"

void IconSet::Describe(Description<IconSet>& description) {
#define DESCRIBE_ICON(Name) description.Field(#Name, &IconSet::Name);
    ICON_SET(DESCRIBE_ICON)
#undef DESCRIBE_ICON
}
