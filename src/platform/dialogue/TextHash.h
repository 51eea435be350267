#pragma once

#include <functional>
#include <string_view>

// Lets a map with texts as keys be asked with a view, without a copy.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
