#include "platform/graphics/Material.h"

void Material::SetShader(std::string newShader) {
    if (shader == newShader)
        return;
    shader = std::move(newShader);
    content = ContentNumber::Next();
}

void Material::SetColor(std::string_view name, const Color& value) {
    const auto found = values.find(name);
    if (found != values.end() && found->second == value)
        return;
    if (found == values.end())
        values.emplace(name, value);
    else
        found->second = value;
    content = ContentNumber::Next();
}

Color Material::ColorOf(std::string_view name) const {
    const auto found = values.find(name);
    return found == values.end() ? Color(0.0f, 0.0f, 0.0f, 0.0f) : found->second;
}

void Material::SetTexture(std::string_view name, Ref<Texture> texture) {
    const auto found = textures.find(name);
    if (found != textures.end() && found->second == texture)
        return;
    textures.insert_or_assign(std::string(name), std::move(texture));
    content = ContentNumber::Next();
}

Ref<Texture> Material::TextureOf(std::string_view name) const {
    const auto found = textures.find(name);
    return found == textures.end() ? nullptr : found->second;
}
