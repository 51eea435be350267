#pragma once

#include <glm/vec4.hpp>

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A colour with straight alpha: r, g, b and a run from 0 to 1. White unless said otherwise.
struct Color : glm::vec4 {
    Color() : glm::vec4(1.0f) {}
    Color(float red, float green, float blue, float alpha = 1.0f) : glm::vec4(red, green, blue, alpha) {}
    Color(const glm::vec4& parts) : glm::vec4(parts) {}

    // "#7A1F24", "7A1F24", or either with two more digits for alpha.
    static std::optional<Color> FromHex(std::string_view text);

    std::string ToHex() const; // "7A1F24"
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Bytes in the order red, green, blue, alpha, as vertices and pixels hold them.
    std::uint32_t ToBytes() const;
};
