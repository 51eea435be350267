#include "ui/menus/collections/InspectRoom.h"

#include "core/util/AssetLoader.h"
#include "core/util/Log.h"
#include "map/things/SceneCollectionItemData.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshShader.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>

static const ComponentClass<InspectRoom> registration("InspectRoom");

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
constexpr float halfHeight = 1.08f; // of what is seen; the thing fits into a ball of radius 1

const glm::quat atRest = glm::angleAxis(glm::radians(28.0f), glm::vec3(-1.0f, 0.0f, 0.0f)) *
                         glm::angleAxis(glm::radians(-31.0f), glm::vec3(0.0f, 1.0f, 0.0f));

// Moves its middle to the origin and makes it as large as the picture allows.
glm::mat4 FitToView(const Mesh& mesh) {
    const glm::vec3 middle = (mesh.Low() + mesh.High()) * 0.5f;
    const float radius = std::max(glm::length(mesh.High() - mesh.Low()) * 0.5f, 0.001f);
    return glm::translate(glm::scale(glm::mat4(1.0f), glm::vec3(1.0f / radius)), -middle);
}

} // namespace

void InspectRoom::Describe(Description<InspectRoom>& description) {
    description.Inherits<Selectable>()
        .Field("picture", &InspectRoom::picture)
        .Field("rotationSpeed", &InspectRoom::rotationSpeed);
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
    material = Material(isUnlocked ? "keepsake" : "plain");
    material.SetColor("color", isUnlocked ? item->color : Color(0.122f, 0.106f, 0.086f));
    material.SetTexture("picture", isUnlocked ? sheet : nullptr);
    material.SetColor("outlineColor", Color(0.122f, 0.106f, 0.086f));
    material.SetNumber("outlineWidth", 3.0f);
    AssetLoader::Release(item);
}

// --- turning

void InspectRoom::Turn(glm::vec2 degrees) {
    if (degrees == glm::vec2(0.0f) || !mesh)
        return;
    const glm::quat aroundUp = glm::angleAxis(glm::radians(-degrees.x), glm::vec3(0.0f, 1.0f, 0.0f));
    const glm::quat aroundRight = glm::angleAxis(glm::radians(degrees.y), glm::vec3(1.0f, 0.0f, 0.0f));
    turned = glm::normalize(aroundRight * aroundUp * turned);
    isOutdated = true;
}

// The way to where a press becomes a drag counts, too.
void InspectRoom::OnDragBegin(const PointerEvent& event) {
    Follow(event.position - event.pressPosition);
}

void InspectRoom::OnDragEnd(const PointerEvent&) {}

void InspectRoom::OnDrag(const PointerEvent& event) {
    Follow(event.movement);
}

// The point under the finger goes along with it.
void InspectRoom::Follow(glm::vec2 movement) {
    const float radius = RectTransform::Of(Object()).WorldArea().Height() * 0.5f / halfHeight;
    Turn(glm::degrees(movement / std::max(radius, 1.0f)));
}

void InspectRoom::OnRotate(const InputAction& action) {
    gamepadAxis = action.Vector();
}

bool InspectRoom::OnNavigate(Direction) {
    return true;
}

void InspectRoom::OnFrame() {
    if (IsSelected())
        Turn(gamepadAxis * rotationSpeed * static_cast<float>(Time::DeltaSeconds()) * 60.0f);
}

// --- drawing

void InspectRoom::OnLateFrame() {
    if (!isOutdated || !Renderer::Current().CanDraw())
        return;
    isOutdated = false;
    Draw();
}

void InspectRoom::Draw() {
    Renderer& renderer = Renderer::Current();
    if (!target) {
        target = std::make_unique<RenderTarget>(glm::ivec2(pixels), renderer.IsSoftware() ? 1 : 4);
        picture->SetPicture(target->Picture());
    }
    renderer.BeginPass(*target, Color(0.0f, 0.0f, 0.0f, 0.0f));
    renderer.SetView({glm::translate(glm::mat4(1.0f), glm::vec3(0.0f, 0.0f, 4.0f)),
                      glm::orthoLH_NO(-halfHeight, halfHeight, -halfHeight, halfHeight, 0.1f, 8.0f)});
    if (mesh)
        renderer.DrawMesh(*mesh, material, glm::mat4_cast(turned) * FitToView(*mesh));
    renderer.EndPass();
}
