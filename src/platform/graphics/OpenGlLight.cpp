#include "platform/graphics/OpenGlLight.h"

#include "platform/graphics/Light.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/OpenGlMesh.h"
#include "platform/graphics/OpenGlTarget.h"
#include "platform/scene/Transform.h"

#include <epoxy/gl.h>
#include <glm/common.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/matrix.hpp>

#include <limits>

namespace {

const char* const thingCorners = R"(
layout(location = 0) in vec3 position;
uniform mat4 toLamp;

void main() { gl_Position = toLamp * vec4(position, 1.0); }
)";

const char* const thingPixels = "void main() {}";

const char* const wholePicture = R"(
void main() { gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0); }
)";

const char* const shinePixels = R"(
uniform highp sampler2D seenByCamera;
uniform highp sampler2D seenByLamp;
uniform mat4 toWorld; // from the picture
uniform mat4 toLamp;  // from the world
uniform vec2 pixels;
uniform vec2 softness;
uniform vec3 place; // of the lamp
uniform vec3 aim;
uniform vec4 lamp;
uniform vec4 around;
uniform float nearness; // 1 / reach
out vec4 result;

const int looks = 12;

vec3 PointAt(vec2 pixel) {
    float depth = texelFetch(seenByCamera, ivec2(clamp(pixel, vec2(0.0), pixels - 1.0)), 0).r;
    vec4 point = toWorld * vec4(vec3(pixel / pixels, depth) * 2.0 - 1.0, 1.0);
    return point.xyz / point.w;
}

// Evenly spread over a disc, which is turned differently in each pixel: what would be steps looks like ink.
vec2 Spread(int i, float turn) {
    float angle = float(i) * 2.3999632 + turn;
    return sqrt((float(i) + 0.5) / float(looks)) * vec2(cos(angle), sin(angle));
}

// The share of the lamp that can be seen. Shadows are sharp where a thing touches the ground, and soft far
// from it.
float SeenLamp(vec3 point, float turn) {
    vec4 seen = toLamp * vec4(point + normalize(place - point) * 0.0008, 1.0); // nothing shades itself
    vec3 own = min(seen.xyz / seen.w * 0.5 + 0.5, 1.0);
    float hidden = 0.0;
    float away = 0.0;
    for (int i = 0; i < looks; ++i) {
        float depth = texture(seenByLamp, own.xy + Spread(i, turn) * softness * own.z).r;
        hidden += step(depth, own.z - 0.00001);
        away += max(own.z - depth, 0.0);
    }
    if (hidden == 0.0)
        return 1.0;
    vec2 width = softness * max(away / hidden, 0.03);
    hidden = 0.0;
    for (int i = 0; i < looks; ++i)
        hidden += step(texture(seenByLamp, own.xy + Spread(i, turn) * width).r, own.z - 0.00001);
    return 1.0 - hidden / float(looks);
}

// What rises close by, so far as half of a token, takes light away.
float Openness(vec2 pixel, vec3 point, float turn) {
    const float widest = 0.012;
    vec3 up = normalize(cross(dFdy(point), dFdx(point)));
    float unit = 1.0 / length(PointAt(pixel + vec2(1.0, 0.0)) - point);
    float hidden = 0.0;
    for (int i = 0; i < looks; ++i) {
        vec3 way = PointAt(pixel + Spread(i, turn) * widest * unit) - point;
        float far = length(way) + 0.0001;
        hidden += max(dot(way, up) / far - 0.25, 0.0) * max(1.0 - far / widest, 0.0);
    }
    return 1.0 - min(hidden / float(looks) * 2.5, 0.6);
}

float Hill(vec2 point) {
    vec2 cell = floor(point);
    vec2 share = smoothstep(0.0, 1.0, point - cell);
    vec4 heights = fract(sin(vec4(0.0, 127.1, 311.7, 438.8) + dot(cell, vec2(127.1, 311.7))) * 43758.5453);
    return mix(mix(heights.x, heights.y, share.x), mix(heights.z, heights.w, share.x), share.y);
}

float Fibres(vec2 point) {
    return Hill(point * vec2(900.0, 1500.0)) + 0.6 * Hill(point.yx * vec2(1700.0, 2900.0));
}

// The lamp shines across the paper, so that its grain can be seen.
vec3 Grade(vec2 pixel, vec3 point) {
    vec2 sheet = point.xz + point.y * vec2(0.6, 0.3);
    float grain = Fibres(sheet) - Fibres(sheet - normalize(place - point).xz * 0.0004);
    vec2 corner = pixel / pixels * 2.0 - 1.0;
    float edge = smoothstep(0.5, 2.0, dot(corner, corner));
    return vec3(1.01, 1.0, 0.98) * (1.0 + 0.045 * grain) * (1.0 - 0.12 * edge);
}

void main() {
    vec2 pixel = gl_FragCoord.xy;
    vec3 point = PointAt(pixel);
    float turn = 6.2831853 * fract(52.9829189 * fract(dot(floor(pixel), vec2(0.06711056, 0.00583715))));
    vec2 aside = (point - aim).xz * nearness;
    vec3 light = lamp.rgb / (1.0 + dot(aside, aside));
#ifdef SHADOWS
    light *= SeenLamp(point, turn);
#endif
    light += around.rgb;
#ifdef CONTACTS
    light *= Openness(pixel, point, turn);
#endif
#ifdef GRADING
    light *= Grade(pixel, point);
#endif
    result = vec4(light * 0.5, 1.0); // doubled as it is laid over the picture: light may also brighten
}
)";

void SetMatrix(const ShaderProgram& program, const char* name, const glm::mat4& matrix) {
    glUniformMatrix4fv(program.Place(name), 1, GL_FALSE, &matrix[0][0]);
}

void SetDepths(const ShaderProgram& program, const char* name, int unit, unsigned texture) {
    glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
    glBindTexture(GL_TEXTURE_2D, texture);
    glUniform1i(program.Place(name), unit);
}

// Where a lamp sees things: x and y say how far aside of it for each unit below it, z how far below it.
struct Sights {
    glm::vec3 low{std::numeric_limits<float>::max()};
    glm::vec3 high{std::numeric_limits<float>::lowest()};

    void Add(const MeshQueue::Item& thing, const glm::vec3& lamp) {
        for (int corner = 0; corner < 8; ++corner) {
            const glm::vec3 share(corner & 1, corner >> 1 & 1, corner >> 2);
            const glm::vec3 point = glm::mix(thing.mesh->Low(), thing.mesh->High(), share);
            const glm::vec3 way = glm::vec3(thing.world * glm::vec4(point, 1.0f)) - lamp;
            const glm::vec3 seen(way.x / -way.y, way.z / -way.y, -way.y);
            low = glm::min(low, seen);
            high = glm::max(high, seen);
        }
    }

    // Into a picture that holds all of them. It looks straight down, wherever the lamp is turned.
    glm::mat4 Projection(const glm::vec3& lamp) const {
        const glm::vec3 scale = 2.0f / (high - low);
        const glm::vec3 middle = (high + low) * 0.5f;
        const glm::mat4 fromLamp{{scale.x, 0.0f, 0.0f, 0.0f},
                                 {middle.x * scale.x, middle.y * scale.y, -middle.z * scale.z, -1.0f},
                                 {0.0f, scale.y, 0.0f, 0.0f},
                                 {0.0f, 0.0f, -low.z * high.z * scale.z, 0.0f}};
        return glm::translate(fromLamp, -lamp);
    }
};

} // namespace

OpenGlLight::OpenGlLight() : thing("thing", thingCorners, thingPixels) {
    glGenVertexArrays(1, &arrays);
}

OpenGlLight::~OpenGlLight() {
    glDeleteVertexArrays(1, &arrays);
    for (const Depths* depths : {&seenByCamera, &seenByLamp}) {
        glDeleteFramebuffers(1, &depths->frame);
        glDeleteTextures(1, &depths->texture);
    }
}

void OpenGlLight::Depths::Fit(glm::ivec2 wanted) {
    if (size == wanted)
        return;
    size = wanted;
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenTextures(1, &texture);
    }
    glBindTexture(GL_TEXTURE_2D, texture);
    // As those of a target, from which they can be copied.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH24_STENCIL8, size.x, size.y, 0, GL_DEPTH_STENCIL,
                 GL_UNSIGNED_INT_24_8, nullptr);
    for (const unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    for (const unsigned side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
    const unsigned noColors = GL_NONE;
    glDrawBuffers(1, &noColors);
    glReadBuffer(GL_NONE);
}

void OpenGlLight::DrawShadows(const Light& light, std::span<const MeshQueue::Item> things) {
    softness = glm::vec2(0.0f);
    if (Light::effects.shadowPixels == 0 || things.empty())
        return;
    const glm::vec3 lamp = light.Transform().Position();
    Sights sights;
    for (const MeshQueue::Item& item : things)
        sights.Add(item, lamp);
    const glm::vec3 margin(0.01f, 0.01f, 0.001f);
    sights.low -= margin;
    sights.high += margin;
    toLamp = sights.Projection(lamp);
    const glm::vec3 room = sights.high - sights.low;
    softness = light.radius * room.z / (sights.low.z * sights.high.z) / glm::vec2(room);

    seenByLamp.Fit(glm::ivec2(Light::effects.shadowPixels));
    glBindFramebuffer(GL_FRAMEBUFFER, seenByLamp.frame);
    glViewport(0, 0, seenByLamp.size.x, seenByLamp.size.y);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    thing.Use();
    for (const MeshQueue::Item& item : things) {
        SetMatrix(thing, "toLamp", toLamp * item.world);
        OpenGlMesh::Of(*item.mesh).Draw();
    }
    glDisable(GL_DEPTH_TEST);
}

const ShaderProgram& OpenGlLight::Program() {
    std::string wanted;
    if (softness.x > 0.0f)
        wanted += "#define SHADOWS\n";
    if (Light::effects.hasContacts)
        wanted += "#define CONTACTS\n";
    if (Light::effects.isGraded)
        wanted += "#define GRADING\n";
    std::unique_ptr<ShaderProgram>& program = programs[wanted];
    if (!program)
        program = std::make_unique<ShaderProgram>("light", wholePicture, wanted + shinePixels);
    return *program;
}

void OpenGlLight::Shine(const Light& light, const View& view, const OpenGlTarget& target, glm::ivec2 size) {
    seenByCamera.Fit(size);
    target.CopyDepthsTo(seenByCamera.frame);
    const ShaderProgram& shine = Program();
    shine.Use();
    SetDepths(shine, "seenByCamera", 0, seenByCamera.texture);
    SetDepths(shine, "seenByLamp", 1, seenByLamp.texture);
    SetMatrix(shine, "toWorld", glm::inverse(view.projection * view.view));
    SetMatrix(shine, "toLamp", toLamp);
    const glm::vec3 place = light.Transform().Position();
    const glm::vec3 aim = light.Aim();
    glUniform3fv(shine.Place("place"), 1, &place.x);
    glUniform3fv(shine.Place("aim"), 1, &aim.x);
    glUniform4fv(shine.Place("lamp"), 1, &light.lamp.x);
    glUniform4fv(shine.Place("around"), 1, &light.around.x);
    glUniform1f(shine.Place("nearness"), light.reach > 0.0f ? 1.0f / light.reach : 0.0f);
    glUniform2f(shine.Place("pixels"), static_cast<float>(size.x), static_cast<float>(size.y));
    glUniform2f(shine.Place("softness"), softness.x, softness.y);

    glEnable(GL_BLEND);
    glBlendFunc(GL_DST_COLOR, GL_SRC_COLOR); // twice their product
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_FALSE);
    glBindVertexArray(arrays);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glActiveTexture(GL_TEXTURE0);
}
