#include "platform/graphics/MeshShader.h"

// A soft round shadow on a flat square.
static const MeshShader tokenShadow("tokenShadow", R"(
uniform vec4 color;

vec4 Shade() {
    float away = length(coordinates * 2.0 - 1.0);
    return vec4(color.rgb, color.a * smoothstep(1.0, 0.25, away));
}
)");
