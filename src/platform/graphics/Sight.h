#pragma once

#include <glm/mat4x4.hpp>

#include <cstdint>

class Material;

// All that a picture of the world depends on, as one number: while it stays the same, so does the picture.
class Sight {
public:
    void Add(const glm::mat4& place);
    void Add(const glm::vec4& color);
    void Add(long long number);
    void Add(const Material& material);

    std::uint64_t Number() const { return hash; }

private:
    template <typename T>
    void AddParts(const T& value);

    std::uint64_t hash = 14695981039346656037u;
};
