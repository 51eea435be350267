#include "platform/graphics/OpenGlLight.h"

#include "platform/graphics/Light.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/OpenGlMesh.h"
#include "platform/graphics/OpenGlRenderer.h"
#include "platform/graphics/OpenGlTarget.h"
#include "platform/graphics/Sight.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Transform.h"

#include <epoxy/gl.h>
#include <glm/common.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/matrix.hpp>

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <vector>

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

const std::string placeOfPixel = R"(
uniform highp sampler2D seenByCamera;
uniform mat4 toWorld; // from the picture
uniform vec2 pixels;
uniform vec3 lampPlace;

vec3 PointAt(vec2 pixel) {
    vec2 middle = floor(clamp(pixel, vec2(0.0), pixels - 1.0)) + 0.5;
    float depth = texelFetch(seenByCamera, ivec2(middle), 0).r;
    vec4 point = toWorld * vec4(vec3(middle / pixels, depth) * 2.0 - 1.0, 1.0);
    return point.xyz / point.w;
}
)";

const std::string arrivingPixels = placeOfPixel + R"(
uniform highp sampler2D seenByLamp;
uniform sampler2D nearThings;
uniform mat4 toLamp; // from the world
uniform vec2 softness;
uniform vec3 aim;
uniform vec4 lamp;
uniform vec4 around;
uniform float nearness; // 1 / reach
uniform float contactReach;
out vec4 result;

const int mostLooks = 8;
const float apart = 0.0014; // nothing that is nearer to a place shades it, or things would shade themselves

// Evenly spread over a disc. Four neighbours share the places among them: where the light is laid over the
// picture they are put together.
vec2 Spread(int look) {
    ivec2 own = ivec2(gl_FragCoord.xy) & 1;
    float number = float(look * 4 + own.x + own.y * 2) + 0.5;
    return sqrt(number / float(mostLooks * 4)) * vec2(cos(number * 2.3999632), sin(number * 2.3999632));
}

// How many looks around a place find something above it, and how far above in all.
vec2 Above(vec3 own, vec2 width, int looks) {
    vec2 above = vec2(0.0);
    for (int i = 0; i < looks; ++i) {
        float rise = own.z - texture(seenByLamp, own.xy + Spread(i) * width).r;
        above += rise > 0.0 ? vec2(1.0, rise) : vec2(0.0);
    }
    return above;
}

// The share of the lamp that is hidden. Shadows are sharp where a thing touches the ground, and soft far from
// it.
float Hidden(vec3 own, int looks) {
    vec2 above = Above(own, softness * own.z, looks);
    vec2 width = softness * max(above.y / max(above.x, 1.0), 0.03);
    return Above(own, width, above.x > 0.0 ? looks : 0).x / float(mostLooks);
}

// What rises close by, so far as half of a token, takes light away.
float Closeness(vec2 pixel, vec3 point, int looks) {
    vec3 up = normalize(cross(dFdy(point), dFdx(point)));
    float unit = 1.0 / length(PointAt(pixel + vec2(1.0, 0.0)) - point);
    float hidden = 0.0;
    for (int i = 0; i < looks; ++i) {
        vec3 way = PointAt(pixel + Spread(i) * contactReach * unit) - point;
        float far = length(way) + 0.0001;
        hidden += max(dot(way, up) / far - 0.25, 0.0) * max(1.0 - far / contactReach, 0.0);
    }
    return min(hidden / float(mostLooks) * 2.5, 0.6);
}

void main() {
    vec2 pixel = gl_FragCoord.xy * 2.0;
    vec3 point = PointAt(pixel);
    vec3 way = normalize(lampPlace - point);
    vec4 seen = toLamp * vec4(point + way * apart, 1.0);
    vec3 own = min(seen.xyz / seen.w * 0.5 + 0.5, 1.0);
    int looks = texture(nearThings, own.xy).r > 0.0 ? mostLooks : 0;
    vec2 aside = (point - aim).xz * nearness;
    vec3 light = lamp.rgb / (1.0 + dot(aside, aside));
#ifdef SHADOWS
    // What is turned away from the lamp is dark by its own colour.
    vec3 up = normalize(cross(dFdy(point), dFdx(point)));
    light *= 1.0 - Hidden(own, looks) * smoothstep(0.1, 0.3, dot(up, way));
#endif
    light += around.rgb;
#ifdef CONTACTS
    light *= 1.0 - Closeness(pixel, point, looks);
#endif
    result = vec4(light * 0.5, 1.0); // doubled as it is laid over the picture: light may also brighten
}
)";

const std::string laidPixels = placeOfPixel + R"(
uniform highp sampler2D arriving;
out vec4 result;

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
vec3 Grade(vec2 pixel) {
    vec3 point = PointAt(pixel);
    vec2 sheet = point.xz + point.y * vec2(0.6, 0.3);
    float grain = Fibres(sheet) - Fibres(sheet - normalize(lampPlace - point).xz * 0.0004);
    vec2 corner = pixel / pixels * 2.0 - 1.0;
    float edge = smoothstep(0.5, 2.0, dot(corner, corner));
    return vec3(1.01, 1.0, 0.98) * (1.0 + 0.045 * grain) * (1.0 - 0.07 * edge);
}

// The mean of four neighbours, wherever the pixel lies between them.
vec3 Arriving() {
    vec2 unit = 1.0 / vec2(textureSize(arriving, 0));
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; ++i)
        sum += texture(arriving, (gl_FragCoord.xy * 0.5 + vec2(i & 1, i >> 1) - 0.5) * unit).rgb;
    return sum * 0.25;
}

void main() {
    vec3 light = Arriving();
#ifdef GRADING
    light *= Grade(gl_FragCoord.xy);
#endif
    result = vec4(light, 1.0);
}
)";

constexpr float contactReach = 0.012f;
constexpr int nearCells = 64; // on a side

void SetMatrix(const ShaderProgram& program, const char* name, const glm::mat4& matrix) {
    glUniformMatrix4fv(program.Uniform(name), 1, GL_FALSE, &matrix[0][0]);
}

void SetPicture(const ShaderProgram& program, const char* name, int unit, unsigned texture) {
    glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
    glBindTexture(GL_TEXTURE_2D, texture);
    glUniform1i(program.Uniform(name), unit);
}

// Where the lamp sees something: x and y say how far aside of it for each unit below it, z how far below it.
struct Extent {
    glm::vec3 low{std::numeric_limits<float>::max()};
    glm::vec3 high{std::numeric_limits<float>::lowest()};

    static Extent Of(const MeshQueue::Item& thing, const glm::vec3& lamp) {
        Extent extent;
        for (int corner = 0; corner < 8; ++corner) {
            const glm::vec3 share(corner & 1, corner >> 1 & 1, corner >> 2);
            const glm::vec3 point = glm::mix(thing.mesh->Low(), thing.mesh->High(), share);
            extent.Add(glm::vec3(thing.world * glm::vec4(point, 1.0f)), lamp);
        }
        return extent;
    }

    void Add(const glm::vec3& point, const glm::vec3& lamp) {
        const glm::vec3 way = point - lamp;
        const glm::vec3 seen(way.x / -way.y, way.z / -way.y, -way.y);
        Add({seen, seen});
    }
    void Add(const Extent& other) {
        low = glm::min(low, other.low);
        high = glm::max(high, other.high);
    }
    void Grow(const glm::vec3& margin) {
        low -= margin;
        high += margin;
    }

    // Into a picture that holds all of it. It looks straight down, wherever the lamp is turned.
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

// Where these lie within all that the lamp sees, in cells from the bottom left.
std::vector<std::uint8_t> CellsOf(std::span<const Extent> extents, const Extent& all) {
    const auto cellAt = [&all](const glm::vec3& seen) {
        const glm::vec2 share = glm::vec2(seen - all.low) / glm::vec2(all.high - all.low);
        return glm::clamp(glm::ivec2(share * static_cast<float>(nearCells)), 0, nearCells - 1);
    };
    std::vector<std::uint8_t> cells(nearCells * nearCells);
    for (const Extent& extent : extents) {
        const glm::ivec2 first = cellAt(extent.low);
        const glm::ivec2 last = cellAt(extent.high);
        for (int y = first.y; y <= last.y; ++y)
            std::fill_n(cells.begin() + y * nearCells + first.x, last.x - first.x + 1, 255);
    }
    return cells;
}

} // namespace

OpenGlLight::OpenGlLight()
    : thing("thing", thingCorners, thingPixels),
      nearThings(MakeShared<Texture>(glm::ivec2(nearCells), Texture::Format::Coverage)) {
    nearThings->SetSmooth(false);
    glGenVertexArrays(1, &arrays);
}

OpenGlLight::~OpenGlLight() {
    glDeleteVertexArrays(1, &arrays);
    for (const Picture* picture : {&seenByCamera, &seenByLamp, &arriving}) {
        glDeleteFramebuffers(1, &picture->frame);
        glDeleteTextures(1, &picture->texture);
    }
}

bool OpenGlLight::Picture::Fit(glm::ivec2 wanted, const Form& form) {
    if (size == wanted)
        return false;
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenTextures(1, &texture);
    }
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, form.kept, wanted.x, wanted.y, 0, form.parts, form.type, nullptr);
    const bool hasColors = form.purpose == GL_COLOR_ATTACHMENT0;
    for (const unsigned use : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, use, hasColors ? GL_LINEAR : GL_NEAREST);
    for (const unsigned side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, form.purpose, GL_TEXTURE_2D, texture, 0);
    const unsigned colors = hasColors ? GL_COLOR_ATTACHMENT0 : GL_NONE;
    glDrawBuffers(1, &colors);
    glReadBuffer(colors);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("A picture of " + std::to_string(wanted.x) + " x " +
                                 std::to_string(wanted.y) + " pixels can't be drawn");
    size = wanted;
    return true;
}

void OpenGlLight::LookAtThings(const Light& light, std::span<const MeshQueue::Item> things) {
    Sight sight;
    sight.Add(static_cast<long long>(OpenGlContext::Drawings()));
    light.AddTo(sight);
    for (const MeshQueue::Item& item : things) {
        sight.Add(item.mesh->Content());
        sight.Add(item.world);
    }
    if (lampSight == sight.Number())
        return;
    lampSight = 0; // an error would leave half a picture

    const glm::vec3 lamp = light.Transform().Position();
    std::vector<Extent> extents;
    Extent all;
    all.Add(light.Aim(), lamp);
    for (const MeshQueue::Item& item : things) {
        extents.push_back(Extent::Of(item, lamp));
        all.Add(extents.back());
    }
    // So far around them they darken what lies below.
    const float around = light.radius * (1.0f / all.low.z - 1.0f / all.high.z) + contactReach / all.low.z;
    const glm::vec3 margin(around, around, 0.001f);
    for (Extent& extent : extents)
        extent.Grow(margin);
    all.Grow(margin);
    all.Grow((all.high - all.low) / (nearCells - 2.0f)); // an empty border, also for all that lies outside
    toLamp = all.Projection(lamp);
    const glm::vec3 room = all.high - all.low;
    softness = light.radius * room.z / (all.low.z * all.high.z) / glm::vec2(room);

    nearThings->SetPixels({0, 0}, glm::ivec2(nearCells), CellsOf(extents, all).data());
    if (Light::effects.shadowPixels > 0)
        DrawThings(things);
    lampSight = sight.Number();
}

void OpenGlLight::DrawThings(std::span<const MeshQueue::Item> things) {
    // Things are low: two bytes tell their heights apart.
    seenByLamp.Fit(glm::ivec2(Light::effects.shadowPixels),
                   {GL_DEPTH_COMPONENT16, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, GL_DEPTH_ATTACHMENT});
    glBindFramebuffer(GL_FRAMEBUFFER, seenByLamp.frame);
    glViewport(0, 0, seenByLamp.size.x, seenByLamp.size.y);
    glEnable(GL_DEPTH_TEST);
    glClear(GL_DEPTH_BUFFER_BIT);
    glCullFace(GL_FRONT); // the sides that lie in the light would shade themselves
    thing.Use();
    for (const MeshQueue::Item& item : things) {
        SetMatrix(thing, "toLamp", toLamp * item.world);
        OpenGlMesh::Of(*item.mesh).Draw();
    }
    glCullFace(GL_BACK);
    glDisable(GL_DEPTH_TEST);
}

void OpenGlLight::CopyDepths(const OpenGlTarget& target, glm::ivec2 size) {
    // As those of a target: others can't be copied.
    const bool isFirst = seenByCamera.Fit(
        size, {GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL, GL_UNSIGNED_INT_24_8, GL_DEPTH_STENCIL_ATTACHMENT});
    if (isFirst)
        glGetError(); // somebody else's
    target.CopyDepthsTo(seenByCamera.frame);
    if (isFirst && glGetError() != GL_NO_ERROR) {
        seenByCamera.size = {};
        throw std::runtime_error("The depths of a picture can't be copied");
    }
}

const ShaderProgram& OpenGlLight::Program(const std::string& name, const std::string& pixels) {
    std::string wanted;
    if (Light::effects.shadowPixels > 0)
        wanted += "#define SHADOWS\n";
    if (Light::effects.hasContacts)
        wanted += "#define CONTACTS\n";
    if (Light::effects.isGraded)
        wanted += "#define GRADING\n";
    std::unique_ptr<ShaderProgram>& program = programs[name + wanted];
    if (!program)
        program = std::make_unique<ShaderProgram>(name, wholePicture, wanted + pixels);
    program->Use();
    return *program;
}

void OpenGlLight::SetPlace(const ShaderProgram& program, const Light& light, const View& view) const {
    SetPicture(program, "seenByCamera", 0, seenByCamera.texture);
    SetMatrix(program, "toWorld", glm::inverse(view.projection * view.view));
    const glm::vec2 pixels(seenByCamera.size);
    glUniform2fv(program.Uniform("pixels"), 1, &pixels.x);
    const glm::vec3 lampPlace = light.Transform().Position();
    glUniform3fv(program.Uniform("lampPlace"), 1, &lampPlace.x);
}

void OpenGlLight::GatherLight(const Light& light, const View& view) {
    arriving.Fit((seenByCamera.size + 1) / 2,
                 {GL_RGB10_A2, GL_RGBA, GL_UNSIGNED_INT_2_10_10_10_REV, GL_COLOR_ATTACHMENT0});
    const ShaderProgram& program = Program("arriving light", arrivingPixels);
    SetPicture(program, "nearThings", 2, OpenGlRenderer::NameOf(nearThings.Get()));
    SetPicture(program, "seenByLamp", 1, seenByLamp.texture);
    SetPlace(program, light, view);
    SetMatrix(program, "toLamp", toLamp);
    const glm::vec3 aim = light.Aim();
    glUniform3fv(program.Uniform("aim"), 1, &aim.x);
    glUniform4fv(program.Uniform("lamp"), 1, &light.lamp.x);
    glUniform4fv(program.Uniform("around"), 1, &light.around.x);
    glUniform1f(program.Uniform("nearness"), light.reach > 0.0f ? 1.0f / light.reach : 0.0f);
    glUniform2fv(program.Uniform("softness"), 1, &softness.x);
    glUniform1f(program.Uniform("contactReach"), contactReach);
    glBindFramebuffer(GL_FRAMEBUFFER, arriving.frame);
    glViewport(0, 0, arriving.size.x, arriving.size.y);
    glDisable(GL_BLEND);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void OpenGlLight::Shine(const Light& light, const MeshQueue& meshes, const OpenGlTarget& target,
                        glm::ivec2 size) {
    LookAtThings(light, meshes.Things());
    CopyDepths(target, size);
    glBindVertexArray(arrays);
    GatherLight(light, meshes.GetView());

    const ShaderProgram& program = Program("light", laidPixels);
    SetPlace(program, light, meshes.GetView());
    SetPicture(program, "arriving", 1, arriving.texture);
    target.BindFinished();
    glViewport(0, 0, size.x, size.y);
    glEnable(GL_BLEND);
    glBlendFunc(GL_DST_COLOR, GL_SRC_COLOR); // twice their product
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_FALSE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glActiveTexture(GL_TEXTURE0);
}
