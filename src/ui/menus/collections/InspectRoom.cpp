#include "ui/menus/collections/InspectRoom.h"

#include "core/GameManager.h"
#include "map/things/SceneCollectionItemData.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshShader.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "util/AssetLoader.h"
#include "util/Log.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

static const ComponentClass<InspectRoom> registration;

namespace {

// Lit from the upper left, and shaded by strokes of ink as a drawing is.
const MeshShader keepsake("keepsake", R"(
uniform vec4 color;
uniform sampler2D picture;

vec4 Shade() {
    const vec3 ink = vec3(0.122, 0.106, 0.086);
    vec3 base = texture(picture, coordinates).rgb * color.rgb;
    float light = dot(normalize(worldNormal), normalize(vec3(-0.45, 0.75, -0.6)));
    float isShade = smoothstep(0.0, -0.3, light);
    float isStroke = smoothstep(0.55, 0.7, fract((gl_FragCoord.x + gl_FragCoord.y) / 10.0));
    return vec4(mix(base * mix(0.9, 1.0, smoothstep(-0.2, 0.6, light)), ink, 0.45 * isShade * isStroke), 1.0);
}
)");

constexpr int pixels = 720;
constexpr float halfHeight = 1.08f;  // of what is seen; the thing fits into a ball of radius 1
constexpr float smallestBall = 0.4f; // that a finger turns
constexpr float steepest = 0.9f;     // how far from a ball's middle it is held, as a part of its radius

const glm::quat atRest = glm::angleAxis(glm::radians(28.0f), glm::vec3(-1.0f, 0.0f, 0.0f)) *
                         glm::angleAxis(glm::radians(-31.0f), glm::vec3(0.0f, 1.0f, 0.0f));

// Moves its middle to the origin and makes it as large as the picture allows.
glm::mat4 FitToView(const Mesh& mesh) {
    const glm::vec3 middle = (mesh.Low() + mesh.High()) * 0.5f;
    const float radius = std::max(glm::length(mesh.High() - mesh.Low()) * 0.5f, 0.001f);
    return glm::translate(glm::scale(glm::mat4(1.0f), glm::vec3(1.0f / radius)), -middle);
}

glm::mat4 PlacementOf(const SceneCollectionItemData& item) {
    const glm::mat4 placed = glm::translate(glm::mat4(1.0f), item.position);
    return glm::scale(placed * Transform::TurnBy(item.rotation), item.scale);
}

} // namespace

void InspectRoom::Describe(Description<InspectRoom>& description) {
    description.Inherits<Selectable>()
        .Fields<&InspectRoom::picture, &InspectRoom::stickHint, &InspectRoom::rotationSpeed>();
}

void InspectRoom::OnCreated() {
    Selectable::OnCreated();
    buttons.Hear(buttons.UI().RotateCollectibleItem(), this, &InspectRoom::OnRotate);
}

void InspectRoom::OnDestroyed() {
    Release();
}

void InspectRoom::Release() {
    if (mesh)
        Assets::Release(mesh);
    if (sheet)
        Assets::Release(sheet);
    mesh = nullptr;
    sheet = nullptr;
}

void InspectRoom::Setup(const std::string& nameInDatabase, bool isUnlocked) {
    Release();
    turned = atRest;
    isOutdated = true;
    const Ref<SceneCollectionItemData> item = AssetLoader::LoadAsset<SceneCollectionItemData>(
        "Scene Collection Items/" + nameInDatabase, AssetLoader::FileExtension::DataAsset);
    if (!item)
        return Log::Error("Cant find collection item data with name: " + nameInDatabase);
    mesh = Assets::Load<Mesh>(item->mesh);
    sheet = Assets::Load<Texture>(item->picture);
    held = PlacementOf(*item);
    material = Material(isUnlocked ? "keepsake" : "plain");
    material.SetColor("color", isUnlocked ? item->color : Color(0.122f, 0.106f, 0.086f));
    material.SetTexture("picture", isUnlocked ? sheet : nullptr);
    material.SetColor("outlineColor", Color(0.122f, 0.106f, 0.086f));
    material.SetNumber("outlineWidth", 3.0f);
    AssetLoader::Release(item);
}

// --- turning

glm::mat4 InspectRoom::Placement() const {
    return glm::mat4_cast(turned) * held * FitToView(*mesh);
}

glm::vec2 InspectRoom::InRoom(glm::vec2 place) const {
    const Rectangle area = RectTransform::Of(picture->Object()).WorldArea();
    const float radius = std::min(area.Width(), area.Height()) * 0.5f / halfHeight;
    return (place - area.Center()) / std::max(radius, 1.0f);
}

std::optional<glm::vec3> InspectRoom::PointUnder(glm::vec2 place) const {
    if (!mesh)
        return std::nullopt;
    const glm::mat4 placement = Placement();
    const glm::vec2 point = InRoom(place);
    std::optional<glm::vec3> nearest;
    float nearestDepth = std::numeric_limits<float>::max();
    const std::vector<std::uint32_t>& triangles = mesh->Triangles();
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const std::array<glm::vec3, 3> corners{mesh->Corners()[triangles[i]].position,
                                               mesh->Corners()[triangles[i + 1]].position,
                                               mesh->Corners()[triangles[i + 2]].position};
        const glm::vec3 start = placement * glm::vec4(corners[0], 1.0f);
        const glm::mat2 sides(glm::vec3(placement * glm::vec4(corners[1], 1.0f)) - start,
                              glm::vec3(placement * glm::vec4(corners[2], 1.0f)) - start);
        if (glm::determinant(sides) == 0.0f)
            continue; // seen from its edge
        const glm::vec2 along = glm::inverse(sides) * (point - glm::vec2(start));
        if (along.x < 0.0f || along.y < 0.0f || along.x + along.y > 1.0f)
            continue;
        const glm::vec3 met =
            corners[0] + (corners[1] - corners[0]) * along.x + (corners[2] - corners[0]) * along.y;
        const float depth = (placement * glm::vec4(met, 1.0f)).z;
        if (depth < nearestDepth) {
            nearestDepth = depth;
            nearest = met;
        }
    }
    return nearest;
}

void InspectRoom::Turn(const glm::quat& rotation) {
    turned = glm::normalize(rotation * turned);
    isOutdated = true;
}

// The point under the finger lies on a ball about the thing's middle, which turns with it. The near side
// always goes the finger's way: whoever reaches beside the thing or into it holds the ball around the whole.
void InspectRoom::OnDragBegin(const PointerEvent& event) {
    finger = InRoom(event.pressPosition);
    const std::optional<glm::vec3> held = PointUnder(event.pressPosition);
    const glm::vec3 point = held ? glm::vec3(Placement() * glm::vec4(*held, 1.0f)) : glm::vec3(0.0f);
    ballRadius =
        std::max({point.z < 0.0f ? glm::length(point) : 1.0f, smallestBall, glm::length(finger) / steepest});
    Follow(event.position);
}

void InspectRoom::OnDragEnd(const PointerEvent&) {}

void InspectRoom::OnDrag(const PointerEvent& event) {
    Follow(event.position);
}

void InspectRoom::Follow(glm::vec2 place) {
    const glm::vec3 before = OnBall(finger);
    finger = InRoom(place);
    Turn(glm::quat(before, OnBall(finger)));
}

// Near the ball's edge a hair's breadth would be half a turn, and outside there is nothing to hold: from
// there on the ball goes on turning evenly.
glm::vec3 InspectRoom::OnBall(glm::vec2 point) const {
    const float distance = glm::length(point) / ballRadius;
    const float angle = std::asin(std::min(distance, steepest)) + std::max(distance - steepest, 0.0f);
    const glm::vec2 way = distance > 0.0f ? glm::normalize(point) : glm::vec2(0.0f);
    return {way * std::sin(angle), -std::cos(angle)};
}

void InspectRoom::OnRotate(const InputAction& action) {
    gamepadAxis = action.Vector();
}

bool InspectRoom::OnNavigate(Direction) {
    return gamepadAxis != glm::vec2(0.0f);
}

void InspectRoom::OnFrame() {
    stickHint->SetActive(IsSelected() && GameManager::IsCurrentInputGamepad());
    if (!IsSelected() || gamepadAxis == glm::vec2(0.0f))
        return;
    const glm::vec2 angle =
        glm::radians(gamepadAxis * rotationSpeed * static_cast<float>(Time::DeltaSeconds()) * 60.0f);
    Turn(glm::quat(glm::vec3(angle.y, -angle.x, 0.0f)));
}

// --- drawing

void InspectRoom::OnLateFrame() {
    const bool isLost = target && drawnAmong != OpenGlContext::Drawings();
    if (!(isOutdated || isLost) || !Renderer::Current().CanDraw())
        return;
    isOutdated = false;
    Draw();
}

void InspectRoom::Draw() {
    Renderer& renderer = Renderer::Current();
    drawnAmong = OpenGlContext::Drawings();
    if (!target) {
        target = std::make_unique<RenderTarget>(glm::ivec2(pixels), renderer.IsSoftware() ? 1 : 4);
        picture->SetPicture(target->Picture());
    }
    renderer.BeginPass(*target, Color(0.0f, 0.0f, 0.0f, 0.0f));
    renderer.SetView({glm::translate(glm::mat4(1.0f), glm::vec3(0.0f, 0.0f, 4.0f)),
                      glm::orthoLH_NO(-halfHeight, halfHeight, -halfHeight, halfHeight, 0.1f, 8.0f)});
    if (mesh)
        renderer.DrawMesh(*mesh, material, Placement());
    renderer.EndPass();
}
