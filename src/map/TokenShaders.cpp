#include "platform/graphics/MeshShader.h"

namespace {

// A soft round shadow on a flat square.
const MeshShader tokenShadow("tokenShadow", R"(
uniform vec4 color;

vec4 Shade() {
    float away = length(coordinates * 2.0 - 1.0);
    return vec4(color.rgb, color.a * smoothstep(1.0, 0.25, away));
}
)");

// A coin of paper colour with a coloured field, on which the picture stands. Its coordinates run from -1
// to 1.
const MeshShader medallion("medallion", R"(
uniform vec4 color;
uniform sampler2D picture;

vec4 Shade() {
    const vec3 paper = vec3(0.969, 0.945, 0.890);
    const float fieldRadius = 0.82;
    const float pictureRadius = 0.54;
    float radius = length(coordinates);
    float edge = fwidth(radius);
    float isField = smoothstep(fieldRadius + edge, fieldRadius - edge, radius);
    float isDrawn = texture(picture, coordinates / pictureRadius * 0.5 + 0.5).a * isField;
    vec3 base = mix(paper, color.rgb, isField - isDrawn);
    float light = dot(normalize(worldNormal), normalize(vec3(-0.45, 0.8, -0.4)));
    return vec4(base * mix(0.62, 1.0, smoothstep(-0.3, 0.75, light)), 1.0);
}
)");

} // namespace
