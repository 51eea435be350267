#pragma once

#include <algorithm>
#include <array>
#include <string_view>

// Names as the code has them, so that files and screens that show them need no second list.
//
// They are cut out of what the compiler calls a function. That happens while it compiles: the program has
// only the names.

template <auto Value>
struct NamedValue {
    static consteval std::string_view Find() {
        std::string_view text = __PRETTY_FUNCTION__; // "... [with auto Value = &BillProperties::title; ..."
        text.remove_prefix(text.find("Value = ") + 8);
        text = text.substr(0, text.find_first_of(";]"));
        if (text.front() == '(') // "(Severity)7"
            return {};
        return text.substr(text.rfind(':') + 1);
    }
};

template <typename Type>
struct NamedType {
    static consteval std::string_view Find() {
        std::string_view text = __PRETTY_FUNCTION__;
        text.remove_prefix(text.find("Type = ") + 7);
        return text.substr(0, text.find_first_of(";]"));
    }
};

template <typename Named>
constexpr auto lettersOf = [] {
    std::array<char, Named::Find().size()> letters{};
    std::ranges::copy(Named::Find(), letters.begin());
    return letters;
}();

// Of a member ("title" for &BillProperties::title) or of an enumeration's value. Empty for a number that the
// enumeration has no name for.
template <auto Value>
consteval std::string_view NameOf() {
    return {lettersOf<NamedValue<Value>>.data(), lettersOf<NamedValue<Value>>.size()};
}

// Of a class that stands in no other.
template <typename Type>
consteval std::string_view NameOfType() {
    return {lettersOf<NamedType<Type>>.data(), lettersOf<NamedType<Type>>.size()};
}
