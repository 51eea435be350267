#pragma once

#include "narrative/NameOf.h"

#include <array>
#include <cstddef>
#include <string>
#include <utility>

// The names of an enumeration's values from 0 on.
using EnumNameList = std::array<std::string_view, 16>;

template <typename Enumeration>
constexpr EnumNameList EnumNamesOf() {
    return []<std::size_t... Numbers>(std::index_sequence<Numbers...>) {
        return EnumNameList{NameOf<static_cast<Enumeration>(Numbers)>()...};
    }
    (std::make_index_sequence<EnumNameList{}.size()>());
}

// "Trade" for DecreeCategoryType::Trade; the digits of a number that has no name.
template <typename Enumeration>
std::string EnumName(Enumeration value) {
    static constexpr EnumNameList names = EnumNamesOf<Enumeration>();
    const auto number = static_cast<std::size_t>(value);
    return number < names.size() && !names[number].empty() ? std::string(names[number])
                                                           : std::to_string(static_cast<int>(value));
}
