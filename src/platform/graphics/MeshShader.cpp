#include "platform/graphics/MeshShader.h"

#include <utility>

namespace {

std::map<std::string, std::string>& Sources() {
    static std::map<std::string, std::string> sources;
    return sources;
}

// Light falls from the upper left of the map; what it misses keeps most of its colour, as washed ink does.
const MeshShader solid("solid", R"(
uniform vec4 color;
uniform sampler2D picture;

vec4 Shade() {
    float light = dot(normalize(worldNormal), normalize(vec3(-0.45, 0.8, -0.4)));
    vec3 base = texture(picture, coordinates).rgb * color.rgb;
    return vec4(base * mix(0.62, 1.0, smoothstep(-0.3, 0.75, light)), color.a);
}
)");

// The colour as it is, for pictures that lie on the ground.
const MeshShader plain("plain", R"(
uniform vec4 color;
uniform sampler2D picture;

vec4 Shade() { return texture(picture, coordinates) * color; }
)");

// A drawing on cardboard, cut out along its edge, which stands upright.
const MeshShader cutOut("cutOut", R"(
uniform vec4 color;
uniform sampler2D picture;

vec4 Shade() {
    vec4 drawn = texture(picture, coordinates) * color;
    if (drawn.a < 0.2)
        discard;
    return drawn;
}
)");

// A soft round shadow on a flat square. It isn't drawn where a light lets things throw their own.
const MeshShader paintedShadow("paintedShadow", R"(
uniform vec4 color;

vec4 Shade() {
    float away = length(coordinates * 2.0 - 1.0);
    return vec4(color.rgb, color.a * smoothstep(1.0, 0.25, away));
}
)");

} // namespace

MeshShader::MeshShader(const char* name, std::string source) {
    Sources()[name] = std::move(source);
}

const char* MeshShader::Find(const std::string& name) {
    const auto found = Sources().find(name);
    return found == Sources().end() ? nullptr : found->second.c_str();
}
