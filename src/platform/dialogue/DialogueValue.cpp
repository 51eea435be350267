#include "platform/dialogue/DialogueValue.h"

#include <charconv>
#include <cmath>
#include <cstdint>

static std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const std::size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos)
        return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

// The whole text as a number, with an optional sign and blanks around it.
template <typename Number>
static Number Parse(std::string_view text) {
    text = Trimmed(text);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-')
        text.remove_prefix(1);
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : Number(0);
}

static std::string WriteNumber(double number) {
    char digits[400];
    const auto write = [&](std::chars_format format, int precision) {
        return std::string_view(
            digits,
            std::to_chars(std::begin(digits), std::end(digits), number, format, precision).ptr - digits);
    };
    if (!std::isfinite(number) || number == std::trunc(number)) {
        number += 0.0; // a negative zero reads as 0
        return std::string(write(std::chars_format::fixed, 0));
    }

    std::string_view text = write(std::chars_format::general, 14);
    if (text.find('e') == std::string_view::npos)
        return std::string(text);
    text = write(std::chars_format::fixed, std::abs(number) < 1 ? 14 : 0);
    if (text.find('.') != std::string_view::npos)
        text = text.substr(0, text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.remove_suffix(1);
    return text == "-0" ? "0" : std::string(text);
}

DialogueValue::DialogueValue(DialogueTable value)
    : value(std::make_shared<const DialogueTable>(std::move(value))) {}

std::string DialogueValue::AsText() const {
    if (const std::string* text = std::get_if<std::string>(&value))
        return *text;
    if (const double* number = std::get_if<double>(&value))
        return WriteNumber(*number);
    if (const bool* flag = std::get_if<bool>(&value))
        return *flag ? "True" : "False";
    return {};
}

bool DialogueValue::AsBool() const {
    if (const bool* flag = std::get_if<bool>(&value))
        return *flag;
    const std::string* text = std::get_if<std::string>(&value);
    if (!text || text->size() != 4)
        return false;
    for (std::size_t i = 0; i < 4; ++i)
        if (((*text)[i] | 0x20) != "true"[i])
            return false;
    return true;
}

int DialogueValue::AsInt() const {
    if (const std::string* text = std::get_if<std::string>(&value))
        return Parse<std::int32_t>(*text);
    const double* number = std::get_if<double>(&value);
    if (!number)
        return 0;
    if (*number != std::trunc(*number)) // so close to a whole number that its text is one
        return Parse<std::int32_t>(WriteNumber(*number));
    return std::abs(*number + 0.5) > 2147483647.5 ? 0 : static_cast<int>(*number);
}

double DialogueValue::AsNumber() const {
    if (const double* number = std::get_if<double>(&value))
        return *number;
    if (const std::string* text = std::get_if<std::string>(&value))
        return Parse<double>(*text);
    return 0;
}

std::string_view DialogueValue::TextView() const {
    const std::string* text = std::get_if<std::string>(&value);
    return text ? std::string_view(*text) : std::string_view();
}

const DialogueTable& DialogueValue::AsTable() const {
    static const DialogueTable none;
    const Table* table = std::get_if<Table>(&value);
    return table ? **table : none;
}

bool DialogueValue::operator==(const DialogueValue& other) const {
    if (IsTable() && other.IsTable())
        return AsTable() == other.AsTable();
    return value == other.value;
}
