#include "narrative/records/TagsProperties.h"

const FieldTable TagsProperties::table = {
    Text<&TagsProperties::tags>("Tags"),
};
