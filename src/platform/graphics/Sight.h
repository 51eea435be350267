#pragma once

#include <glm/mat4x4.hpp>

#include <cstdint>
#include <string_view>

class Material;

// All that a picture of the world depends on, as one number: while it stays the same, so does the picture.
class Sight {
public:
    void Add(const glm::mat4& place) { AddBytes(&place, sizeof place); }
    void Add(const glm::vec4& color) { AddBytes(&color, sizeof color); }
    void Add(long long number) { AddBytes(&number, sizeof number); }
    void Add(const Material& material);

    std::uint64_t Number() const { return hash; }

private:
    void AddBytes(const void* bytes, std::size_t count);
    void Add(std::string_view text) { AddBytes(text.data(), text.size()); }

    std::uint64_t hash = 14695981039346656037u;
};
