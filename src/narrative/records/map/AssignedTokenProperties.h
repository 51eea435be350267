#pragma once

#include "narrative/records/RecordField.h"

#include <string>

// The map token that offers a story fragment or a report.
struct AssignedTokenProperties : PropertyBlock {
    static const FieldTable table;

    std::string assignedToken;
};
