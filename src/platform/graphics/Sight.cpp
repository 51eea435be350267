#include "platform/graphics/Sight.h"

#include "platform/graphics/Material.h"

#include <array>
#include <bit>

template <typename T>
void Sight::AddParts(const T& value) {
    for (const std::uint64_t part : std::bit_cast<std::array<std::uint64_t, sizeof(T) / 8>>(value)) {
        hash = (hash ^ part) * 1099511628211u;
        hash ^= hash >> 32; // a high bit would only ever change higher ones
    }
}

void Sight::Add(const glm::mat4& place) {
    AddParts(place);
}

void Sight::Add(const glm::vec4& color) {
    AddParts(color);
}

void Sight::Add(long long number) {
    AddParts(number);
}

void Sight::Add(const Material& material) {
    Add(material.Content());
    Add(static_cast<long long>(material.order));
    for (const auto& [name, texture] : material.Textures())
        Add(texture ? texture->Content() : 0LL);
}
