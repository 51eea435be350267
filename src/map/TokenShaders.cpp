#include "platform/graphics/MeshShader.h"

namespace {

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
