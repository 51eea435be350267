#pragma once

#include "narrative/records/RecordField.h"

#include <string>

// The writers' own marks. The game attaches no meaning to them.
struct TagsProperties : PropertyBlock {
    static const FieldTable table;

    std::string tags;
};
