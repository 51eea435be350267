#pragma once

#include "platform/scene/FieldSource.h"

#include <string>

template <typename T>
class Description;

// What an icon on the war map stands for, and what its note says.
struct WarMark {
    static void Describe(Description<WarMark>& description);

    std::string name;
    AssetPath icon;
    std::string text;
};
