#include "platform/graphics/MeshShader.h"

#include <string>

namespace {

// A medallion's square sister: the enemy's. Hatched, so that both sides can be told apart in grey.
const MeshShader plate("plate", R"(
uniform vec4 color;
uniform sampler2D picture;

vec4 Shade() {
    const vec3 paper = vec3(0.969, 0.945, 0.890);
    const float field = 0.74;
    const float pictureSize = 0.54;
    vec2 away = abs(coordinates);
    float edge = fwidth(max(away.x, away.y));
    float isField = smoothstep(field + edge, field - edge, max(away.x, away.y));
    float isDrawn = texture(picture, coordinates / pictureSize * 0.5 + 0.5).a * isField;
    float hatching = 0.12 * step(0.5, fract((coordinates.x + coordinates.y) * 6.0));
    vec3 base = mix(paper, color.rgb + hatching, isField - isDrawn);
    float light = dot(normalize(worldNormal), normalize(vec3(-0.45, 0.8, -0.4)));
    return vec4(base * mix(0.62, 1.0, smoothstep(-0.3, 0.75, light)), 1.0);
}
)");

// Laid over the ground: hatching, which is worked out. Without a graphics card that costs less than looking
// it up in a picture.
const std::string pattern = R"(
uniform vec4 _Pattern_Colour;
uniform float _Pattern_Lines;

float IsHatched() {
    float away = abs(fract((worldPlace.x - worldPlace.z) * _Pattern_Lines) - 0.5);
    return clamp(1.2 - away * 5.0, 0.0, 1.0);
}
)";

// A tile's picture tells by its opacity how far inside of the border a place lies. Tiles are shown larger
// than that, so no smaller copies are looked up.
const std::string tileBorder = R"(
uniform sampler2D picture;

float Depth() { return textureLod(picture, coordinates, 0.0).a * 2.0 - 1.0; }
)";

// The sheet and the washes on it: these hold what they take from its light, and are half as opaque where it
// is hatched. Every pixel of the map comes by here: without a graphics card each word counts.
const std::string ground = pattern + R"(
uniform sampler2D picture;
uniform sampler2D washes;

vec3 Ground() {
    vec4 wash = textureLod(washes, coordinates, 0.0);
    vec3 hatching = _Pattern_Colour.rgb * ((1.0 - wash.a) * IsHatched());
    return texture(picture, coordinates).rgb * (1.0 - wash.rgb - hatching);
}
)";

const MeshShader warGround("warGround", ground + "vec4 Shade() { return vec4(Ground(), 1.0); }");

const MeshShader warGroundAppearing("warGroundAppearing", ground + R"(
uniform vec4 color;

vec4 Shade() { return vec4(Ground(), color.a); }
)");

// A wash ends softly just outside of its tile: no bare paper is left between two. Where several reach, the
// one of the tile inside which a place lies is the nearest.
const MeshShader warWash("warWash", tileBorder + R"(
uniform vec4 _Wash;

vec4 Shade() {
    float depth = Depth();
    gl_FragDepth = 0.5 - 0.5 * depth;
    vec4 wash = _Wash * clamp(1.5 + 25.0 * depth, 0.0, 1.0);
    float opacity = 1.0 - 0.5 * wash.a;
    return vec4(wash.rgb / opacity, opacity);
}
)");

// A tile that is drawn over the sheet.
const MeshShader warTile("warTile", tileBorder + pattern + R"(
uniform vec4 _Tile_Colour;
uniform vec4 _Gradient_Colour;
uniform vec4 _Outline_Colour;
uniform float _Gradient_Toggle;
uniform float _Gradient_Is_Transparent;
uniform float _Gradient_Pulse_Toggle;
uniform float _Outline_Toggle;
uniform float _Outline_Gradient_Toggle;
uniform float _Outline_Gradient_Pulse_Toggle;
uniform float _Pattern_Toggle;
uniform float _Highlight_Toggle;
uniform float _Pulse;

vec4 Over(vec4 top, vec4 ground) {
    float cover = top.a + ground.a * (1.0 - top.a);
    return vec4(mix(ground.rgb * ground.a, top.rgb, top.a) * (1.0 / max(cover, 0.001)), cover);
}

vec4 Shade() {
    const float lineDepth = 0.17;
    float depth = Depth();
    float edge = max(fwidth(depth), 0.01);

    vec4 ground = _Tile_Colour;
    float shallow = (1.0 - clamp(depth, 0.0, 1.0)) * mix(1.0, _Pulse, _Gradient_Pulse_Toggle) * _Gradient_Toggle;
    ground = mix(Over(vec4(_Gradient_Colour.rgb, _Gradient_Colour.a * shallow), ground),
                 vec4(ground.rgb, ground.a * (1.0 - shallow)), _Gradient_Is_Transparent);
    ground = Over(vec4(_Pattern_Colour.rgb, _Pattern_Colour.a * IsHatched() * _Pattern_Toggle), ground);
    ground = Over(vec4(1.0, 1.0, 1.0, 0.22 * _Highlight_Toggle), ground);

    float glow = smoothstep(0.8, 0.0, depth) * 0.5 * mix(1.0, _Pulse, _Outline_Gradient_Pulse_Toggle) * _Outline_Gradient_Toggle;
    float isLine = max(smoothstep(lineDepth + edge, lineDepth - edge, depth), glow) * _Outline_Toggle;
    ground = Over(vec4(_Outline_Colour.rgb, _Outline_Colour.a * isLine), ground);
    return vec4(ground.rgb, ground.a * clamp(0.5 + 0.5 * depth / edge, 0.0, 1.0));
}
)");

// A tile's name on a breath of paper. A picture's colours are as strong as it is opaque, which see-through
// paper would darken.
const MeshShader warName("warName", R"(
uniform sampler2D picture;

vec4 Shade() {
    vec4 drawn = texture(picture, coordinates);
    return vec4(drawn.rgb / max(drawn.a, 0.01), drawn.a);
}
)");

// A supply line as a pipe, or a blockade as a chain: along the mesh runs x, across it y.
const MeshShader warLine("warLine", R"(
uniform vec4 _Base_Colour;
uniform vec4 _Scroll_Colour;
uniform float _Scrolled;
uniform float _Length;
uniform float _Is_Chain;

vec4 Shade() {
    float across = abs(coordinates.y * 2.0 - 1.0);
    float along = coordinates.x * _Length - _Scrolled;
    float edge = fwidth(across);
    float isCore = smoothstep(0.62 + edge, 0.62 - edge, across);
    float isMark = smoothstep(0.3, 0.2, abs(fract(along) - 0.5)) * isCore;
    vec3 pipe = mix(vec3(0.122, 0.106, 0.086), mix(_Base_Colour.rgb, _Scroll_Colour.rgb, isMark), isCore);
    vec2 link = vec2((fract(along) - 0.5) * 2.0, coordinates.y * 2.0 - 1.0);
    float ring = abs(length(link * vec2(1.15, 1.2)) - 0.8);
    float isLink = max(smoothstep(0.26, 0.14, ring), smoothstep(0.2, 0.1, across) * step(0.8, abs(link.x)));
    return mix(vec4(pipe, _Base_Colour.a * smoothstep(1.0, 1.0 - edge, across)),
               vec4(_Base_Colour.rgb, _Base_Colour.a * isLink), _Is_Chain);
}
)");

// A joint of such a line.
const MeshShader warDot("warDot", R"(
uniform vec4 _Colour;
uniform vec4 _Pulse_Colour;
uniform float _Pulse;

vec4 Shade() {
    float away = length(coordinates * 2.0 - 1.0);
    float edge = fwidth(away);
    float isInk = smoothstep(0.72 - edge, 0.72 + edge, away);
    return vec4(mix(mix(_Colour.rgb, _Pulse_Colour.rgb, _Pulse), vec3(0.122, 0.106, 0.086), isInk), _Colour.a * smoothstep(1.0, 1.0 - edge, away));
}
)");

} // namespace
