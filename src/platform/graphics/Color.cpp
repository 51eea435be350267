#include "platform/graphics/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

std::uint32_t ToByte(float part) {
    return static_cast<std::uint32_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255.0f));
}

} // namespace

std::optional<Color> Color::FromHex(std::string_view text) {
    if (text.starts_with('#'))
        text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8)
        return std::nullopt;
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    if (text.size() == 6)
        value = value << 8 | 0xFF;
    auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255.0f; };
    return Color{part(24), part(16), part(8), part(0)};
}

std::string Color::ToHex() const {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string text;
    for (float part : {r, g, b}) {
        std::uint32_t byte = ToByte(part);
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::uint32_t Color::ToBytes() const {
    return ToByte(r) | ToByte(g) << 8 | ToByte(b) << 16 | ToByte(a) << 24;
}
