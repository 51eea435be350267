#pragma once

#include "platform/scene/NameOf.h"

#include <array>
#include <cstddef>
#include <string>
#include <utility>

// The names of an enumeration's values from 0 on. Files, scripts and screens go by them.
using EnumNameList = std::array<std::string_view, 20>;

template <typename Enumeration>
constexpr EnumNameList EnumNamesOf() {
    static_assert(NameOf<static_cast<Enumeration>(EnumNameList{}.size())>().empty(), "the list is too short");
    return []<std::size_t... Numbers>(std::index_sequence<Numbers...>) {
        return EnumNameList{NameOf<static_cast<Enumeration>(Numbers)>()...};
    }
    (std::make_index_sequence<EnumNameList{}.size()>());
}

// False for a number that comes from a damaged file.
constexpr bool HasName(const EnumNameList& names, long long number) {
    return number >= 0 && number < static_cast<long long>(names.size()) &&
           !names[static_cast<std::size_t>(number)].empty();
}
template <typename Enumeration>
constexpr bool HasName(long long number) {
    constexpr EnumNameList names = EnumNamesOf<Enumeration>();
    return HasName(names, number);
}

// "Trade" for DecreeCategoryType::Trade; the digits of a number that has no name.
inline std::string EnumName(const EnumNameList& names, int number) {
    return HasName(names, number) ? std::string(names[static_cast<std::size_t>(number)])
                                  : std::to_string(number);
}
template <typename Enumeration>
std::string EnumName(Enumeration value) {
    static constexpr EnumNameList names = EnumNamesOf<Enumeration>();
    return EnumName(names, static_cast<int>(value));
}
