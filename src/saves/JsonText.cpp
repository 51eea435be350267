#include "saves/JsonText.h"

#include <utf8proc.h>

#include <array>
#include <charconv>
#include <cmath>

void JsonText::Begin(char bracket) {
    BeginItem();
    text += bracket;
    ++depth;
    isFirst = true;
}

void JsonText::End(char bracket) {
    --depth;
    if (!isFirst)
        BreakLine();
    text += bracket;
    isFirst = false;
}

void JsonText::BeginItem() {
    if (isAfterKey || depth == 0) {
        isAfterKey = false;
        return;
    }
    if (!isFirst)
        text += ',';
    isFirst = false;
    BreakLine();
}

void JsonText::BreakLine() {
    if (!isIndented)
        return;
    text += '\n';
    text.append(static_cast<std::size_t>(depth) * 4, ' ');
}

void JsonText::Key(std::string_view key) {
    BeginItem();
    Quote(key);
    text += isIndented ? ": " : ":";
    isAfterKey = true;
}

void JsonText::Plain(std::string_view value) {
    BeginItem();
    text += value;
}

void JsonText::Value(std::string_view value) {
    BeginItem();
    Quote(value);
}

void JsonText::Value(float value) {
    std::array<char, 64> digits;
    const float written = std::isfinite(value) ? value : 0.0f; // JSON has no other numbers
    Plain({digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), written).ptr});
}

void JsonText::Quote(std::string_view value) {
    text += '"';
    std::size_t copied = 0;
    for (std::size_t at = 0; at < value.size();) {
        const auto byte = static_cast<unsigned char>(value[at]);
        if (byte >= 0x20 && byte < 0x80 && byte != '"' && byte != '\\') {
            ++at;
            continue;
        }
        text.append(value.substr(copied, at - copied));
        at += AppendEscaped(value.substr(at));
        copied = at;
    }
    text.append(value.substr(copied)).append("\"");
}

// Answers how many bytes it took.
std::size_t JsonText::AppendEscaped(std::string_view rest) {
    constexpr std::string_view special = "\"\\\b\f\n\r\t";
    constexpr std::string_view letters = "\"\\bfnrt";
    constexpr std::string_view hexadecimal = "0123456789abcdef";
    const auto byte = static_cast<unsigned char>(rest[0]);
    if (const std::size_t known = special.find(rest[0]); known != std::string_view::npos) {
        (text += '\\') += letters[known];
        return 1;
    }
    if (byte < 0x20) {
        ((text += "\\u00") += hexadecimal[byte / 16]) += hexadecimal[byte % 16];
        return 1;
    }
    utf8proc_int32_t code;
    const auto length = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(rest.data()),
                                         static_cast<utf8proc_ssize_t>(rest.size()), &code);
    if (length <= 0) {
        text += "\uFFFD";
        return 1;
    }
    text.append(rest.substr(0, static_cast<std::size_t>(length)));
    return static_cast<std::size_t>(length);
}
