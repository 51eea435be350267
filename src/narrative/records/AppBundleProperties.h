#pragma once

#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// Where a record of the story is used: which bundle it ships with and in which story packs it appears.
struct AppBundleProperties : PropertyBlock {
    static const FieldTable table;

    std::string appBundle;
    std::vector<std::string> storyPacks;
};
