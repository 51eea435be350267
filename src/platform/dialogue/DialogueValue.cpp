#include "platform/dialogue/DialogueValue.h"

#include "platform/scene/Texts.h"

#include <charconv>
#include <cmath>
#include <cstdint>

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
        return ParseNumber<std::int32_t>(*text).value_or(0);
    const double* number = std::get_if<double>(&value);
    if (!number)
        return 0;
    if (*number != std::trunc(*number)) // so close to a whole number that its text is one
        return ParseNumber<std::int32_t>(WriteNumber(*number)).value_or(0);
    return std::abs(*number + 0.5) > 2147483647.5 ? 0 : static_cast<int>(*number);
}

double DialogueValue::AsNumber() const {
    if (const double* number = std::get_if<double>(&value))
        return *number;
    if (const std::string* text = std::get_if<std::string>(&value))
        return ParseNumber<double>(*text).value_or(0);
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
