#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/flow/StoryFragmentData.h"

#include <string>

// How its token offers a war fragment, and the operation it is part of.
struct WarFragmentProperties : PropertyBlock {
    static const FieldTable table;

    std::string hubWarFragmentTitle;
    std::string hubWarFragmentSubtitle;
    std::string operation;
};

// A phase of a war operation, which the player fights on the map of tiles.
class WarFragmentData : public StoryFragmentData {
public:
    static const RecordKind kind;

    WarFragmentProperties warFragmentProperties;
};
