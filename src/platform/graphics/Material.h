#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/ContentNumber.h"
#include "platform/graphics/Texture.h"

#include <map>
#include <string>
#include <string_view>

// How a mesh looks: a shader and the values that it is given by name.
//
// The shader "solid" knows color, "plain" and "cutOut" a picture, too. A solid mesh whose surface is closed
// may have an outline: outlineColor, without opacity of its own, and outlineWidth (pixels, 0 for none).
class Material {
public:
    explicit Material(std::string shader = "solid") : shader(std::move(shader)) {
        SetColor("color", Color());
    }

    const std::string& Shader() const { return shader; }
    void SetShader(std::string newShader);

    // Numbers and colours are one thing here, so that either can be tweened.
    void SetNumber(std::string_view name, float value) { SetColor(name, Color(value, 0.0f, 0.0f, 0.0f)); }
    float Number(std::string_view name) const { return ColorOf(name).r; }
    void SetColor(std::string_view name, const Color& value);
    // Nothing but zeros for a name that was never set.
    Color ColorOf(std::string_view name) const;
    void SetTexture(std::string_view name, Ref<Texture> texture);
    Ref<Texture> TextureOf(std::string_view name) const;

    const std::map<std::string, Color, std::less<>>& Values() const { return values; }
    const std::map<std::string, Ref<Texture>, std::less<>>& Textures() const { return textures; }

    // Another number after each change of a value; what the textures hold isn't in it.
    long long Content() const { return content; }

    // Meshes of a higher order are drawn later; see-through ones belong above 0, where the farthest come
    // first.
    int order = 0;

private:
    std::string shader;
    std::map<std::string, Color, std::less<>> values;
    std::map<std::string, Ref<Texture>, std::less<>> textures;
    long long content = ContentNumber::Next();
};
