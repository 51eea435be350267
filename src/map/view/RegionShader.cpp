#include "platform/graphics/MeshShader.h"

namespace {

// A region as a second printing: lighter paper, fine hatching, and a line of ink along the border.
const MeshShader mapRegion("mapRegion", R"(
uniform sampler2D _Region;
uniform sampler2D _Texture;
uniform vec4 _OutlineColour;
uniform vec4 _Offset;
uniform vec4 _Tiling;
uniform float _Opacity;
uniform float _UV_Rotation;
uniform float _FadeMultiplier;

float Hatching() {
    float angle = radians(_UV_Rotation);
    mat2 turn = mat2(cos(angle), sin(angle), -sin(angle), cos(angle));
    vec2 place = turn * (coordinates * _Tiling.xy) + _Offset.xy;
    return textureLod(_Texture, fract(place), 0.0).a; // a smaller copy would show where the tiles meet
}

vec4 Shade() {
    const vec3 paper = vec3(0.969, 0.945, 0.890);
    float share = texture(_Region, coordinates).a;
    float isLine = smoothstep(0.08, 0.3, share) * smoothstep(0.92, 0.7, share);
    float isPrinted = smoothstep(0.4, 0.6, share);
    float ink = max(isLine, Hatching() * 0.34 * isPrinted);
    float cover = mix(0.32 * isPrinted, 1.0, ink);
    vec3 shade = mix(paper, _OutlineColour.rgb, ink / max(cover, 0.001));
    return vec4(shade, cover * _Opacity * _FadeMultiplier);
}
)");

} // namespace
