#pragma once

#include <string_view>

// Names as the code has them, so that files and screens that show them need no second list.

// Of a member ("title" for &BillProperties::title) or of an enumeration's value. Empty for a number that the
// enumeration has no name for.
template <auto Value>
constexpr std::string_view NameOf() {
    std::string_view text = __PRETTY_FUNCTION__; // "... [with auto Value = &BillProperties::title; ..."
    text.remove_prefix(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.front() == '(') // "(Severity)7"
        return {};
    return text.substr(text.rfind(':') + 1);
}

template <typename Type>
constexpr std::string_view NameOfType() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("Type = ") + 7);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}
