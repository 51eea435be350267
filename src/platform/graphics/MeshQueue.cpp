#include "platform/graphics/MeshQueue.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshShader.h"
#include "platform/graphics/OpenGlMesh.h"
#include "platform/graphics/OpenGlRenderer.h"
#include "platform/scene/Console.h"

#include <epoxy/gl.h>
#include <glm/common.hpp>
#include <glm/gtc/matrix_inverse.hpp>

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

const std::string meshCorners = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 textureCoordinates;
uniform mat4 world;
uniform mat3 turn; // of normals
uniform mat4 toPicture;
out vec3 worldPlace;
out vec3 worldNormal;
out vec2 coordinates;

void main() {
    worldPlace = (world * vec4(position, 1.0)).xyz;
    worldNormal = turn * normal;
    coordinates = textureCoordinates;
    gl_Position = toPicture * vec4(position, 1.0);
}
)";

const std::string meshPixels = R"(
in vec3 worldPlace;
in vec3 worldNormal;
in vec2 coordinates;
out vec4 result;
)";

const std::string meshResult = R"(
void main() {
    vec4 color = Shade();
    result = vec4(color.rgb * color.a, color.a);
}
)";

// The mesh grown by some pixels. Its depth is taken a little nearer to the eye, so that the ground on which
// the mesh stands doesn't swallow the line at its foot.
const std::string outlineCorners = R"(
layout(location = 0) in vec3 position;
layout(location = 3) in vec3 outward;
uniform mat4 toEye;
uniform mat4 projection;
uniform vec2 pixels;
uniform float width;

void main() {
    vec4 seen = toEye * vec4(position, 1.0);
    gl_Position = projection * seen;
    vec2 side = (mat3(toEye) * outward).xy;
    float slant = length(side);
    if (slant > 0.0001)
        gl_Position.xy += side / slant * width * 2.0 / pixels * gl_Position.w;
    float pixel = 2.0 * gl_Position.w / (projection[1][1] * pixels.y);
    vec4 nearer = projection * (seen - vec4(0.0, 0.0, pixel * max(width * 3.0, 0.5), 0.0));
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
)";

const std::string outlinePixels = R"(
uniform vec4 color;
out vec4 result;

void main() { result = vec4(color.rgb * color.a, color.a); }
)";

void SetMatrix(const ShaderProgram& program, const char* name, const glm::mat4& matrix) {
    glUniformMatrix4fv(program.Uniform(name), 1, GL_FALSE, &matrix[0][0]);
}

void SetValues(const ShaderProgram& program, const Material& material) {
    int unit = 0;
    for (const ShaderProgram::Value& value : program.Values()) {
        if (value.type == GL_SAMPLER_2D) {
            glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
            glBindTexture(GL_TEXTURE_2D, OpenGlRenderer::NameOf(material.TextureOf(value.name).Get()));
            glUniform1i(value.location, unit++);
        } else if (value.type == GL_FLOAT) {
            glUniform1f(value.location, material.Number(value.name));
        } else if (value.type == GL_FLOAT_VEC4) {
            const Color color = material.ColorOf(value.name);
            glUniform4fv(value.location, 1, &color.x);
        }
    }
}

} // namespace

// Whether all of it lies beyond one side of the picture. Outlines reach a little out of their meshes.
static bool IsBesidePicture(const Mesh& mesh, const glm::mat4& toPicture) {
    constexpr float margin = 1.1f;
    const glm::vec4 middle = toPicture * glm::vec4((mesh.Low() + mesh.High()) * 0.5f, 1.0f);
    const glm::vec3 half = (mesh.High() - mesh.Low()) * 0.5f;
    glm::vec4 reach(0.0f);
    for (int axis = 0; axis < 3; ++axis)
        reach += glm::abs(toPicture[axis]) * half[axis];
    const float edge = (middle.w + reach.w) * margin;
    return std::abs(middle.x) - reach.x > edge || std::abs(middle.y) - reach.y > edge;
}

MeshQueue::MeshQueue() : outline("outline", outlineCorners, outlinePixels) {}

void MeshQueue::Clear() {
    things.clear();
    solid.clear();
    outlined.clear();
    seeThrough.clear();
}

void MeshQueue::Add(const Mesh& mesh, const Material& material, const glm::mat4& world) {
    const glm::mat4 toPicture = view.projection * view.view * world;
    const glm::vec4 center = world * glm::vec4((mesh.Low() + mesh.High()) * 0.5f, 1.0f);
    const bool hasOutline = material.Number("outlineWidth") > 0.0f;
    std::vector<Item>& items = material.order > 0 ? seeThrough : hasOutline ? outlined : solid;
    const Item item{&mesh, &material, world, toPicture, (view.view * center).z};
    if (&items == &outlined)
        things.push_back(item);
    if (!IsBesidePicture(mesh, toPicture))
        items.push_back(item);
}

const ShaderProgram& MeshQueue::ProgramOf(const std::string& shader) {
    std::unique_ptr<ShaderProgram>& program = programs[shader];
    if (program)
        return *program;
    const char* source = MeshShader::Find(shader);
    if (!source) {
        Console::Error("There is no shader named " + shader);
        source = MeshShader::Find("solid");
    }
    program = std::make_unique<ShaderProgram>(shader, meshCorners, meshPixels + source + meshResult);
    return *program;
}

void MeshQueue::DrawItem(const Item& item) {
    const ShaderProgram& program = ProgramOf(item.material->Shader());
    program.Use();
    SetValues(program, *item.material);
    SetMatrix(program, "world", item.world);
    SetMatrix(program, "toPicture", item.toPicture);
    const glm::mat3 turn = glm::inverseTranspose(glm::mat3(item.world));
    glUniformMatrix3fv(program.Uniform("turn"), 1, GL_FALSE, &turn[0][0]);
    // Mixing reads the whole ground back, which takes as long as drawing it.
    const bool isSolid = item.material->order <= 0 && item.material->ColorOf("color").a >= 1.0f;
    if (isSolid)
        glDisable(GL_BLEND);
    OpenGlMesh::Of(*item.mesh).Draw();
    if (isSolid)
        glEnable(GL_BLEND);
}

// The mesh marks where it is, also below what lies on it; the grown one is drawn beside the marks.
void MeshQueue::DrawOutlined(const Item& item, glm::ivec2 size) {
    outlineCount = outlineCount % 255 + 1;
    glStencilFunc(GL_ALWAYS, outlineCount, 0xFF);
    glStencilOp(GL_KEEP, GL_REPLACE, GL_REPLACE);
    DrawItem(item);

    outline.Use();
    SetMatrix(outline, "toEye", view.view * item.world);
    SetMatrix(outline, "projection", view.projection);
    glUniform2f(outline.Uniform("pixels"), static_cast<float>(size.x), static_cast<float>(size.y));
    glUniform1f(outline.Uniform("width"), item.material->Number("outlineWidth"));
    const Color color = item.material->ColorOf("outlineColor");
    glUniform4fv(outline.Uniform("color"), 1, &color.x);
    glStencilFunc(GL_NOTEQUAL, outlineCount, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    OpenGlMesh::Of(*item.mesh).Draw();
}

void MeshQueue::Draw(glm::ivec2 size) {
    if (IsEmpty())
        return;
    glEnable(GL_DEPTH_TEST);
    // First what stands on the ground: nothing is drawn behind it.
    glEnable(GL_STENCIL_TEST);
    for (const Item& item : outlined)
        DrawOutlined(item, size);
    glDisable(GL_STENCIL_TEST);
    std::ranges::stable_sort(solid, {}, [](const Item& item) { return item.material->order; });
    for (const Item& item : solid)
        DrawItem(item);

    std::ranges::stable_sort(
        seeThrough, {}, [](const Item& item) { return std::pair(item.material->order, -item.distance); });
    for (const Item& item : seeThrough) {
        // All others lie on what is drawn already, and the light shines on that.
        glDepthMask(item.material->Shader() == "cutOut");
        DrawItem(item);
    }
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
}
