#include "platform/graphics/Sight.h"

#include "platform/graphics/Material.h"

void Sight::AddBytes(const void* bytes, std::size_t count) {
    const auto* byte = static_cast<const unsigned char*>(bytes);
    for (std::size_t i = 0; i < count; ++i)
        hash = (hash ^ byte[i]) * 1099511628211u;
}

void Sight::Add(const Material& material) {
    Add(material.Shader());
    Add(static_cast<long long>(material.order));
    for (const auto& [name, value] : material.Values()) {
        Add(std::string_view(name));
        AddBytes(&value, sizeof value);
    }
    for (const auto& [name, texture] : material.Textures()) {
        Add(std::string_view(name));
        Add(texture ? texture->Content() : 0LL);
    }
}
