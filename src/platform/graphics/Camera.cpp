#include "platform/graphics/Camera.h"

#include "platform/graphics/Light.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Sight.h"
#include "platform/graphics/VirtualCamera.h"
#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>

static const ComponentClass<Camera> registration;
static const FrameStep placing(FramePhase::Cameras, "cameras", &Camera::UpdateAll);

namespace {

std::vector<Camera*> cameras;

VirtualCamera* FindLive(VirtualCamera* before) {
    VirtualCamera* best = before && before->IsOn() ? before : nullptr;
    for (VirtualCamera* camera : VirtualCamera::All())
        if (!best || camera->Priority() > best->Priority())
            best = camera;
    return best;
}

} // namespace

void Camera::Describe(Description<Camera>& description) {
    using Self = Camera;
    description.Property("orthographicSize", &Self::OrthographicSize, &Self::SetOrthographicSize)
        .Fields<&Self::nearest, &Self::farthest, &Self::background, &Self::blendSeconds>();
}

Camera* Camera::Main() {
    return cameras.empty() ? nullptr : cameras.front();
}

Event<>& Camera::OnUpdated() {
    static Event<> onUpdated;
    return onUpdated;
}

Event<>& Camera::OnDraw() {
    static Event<> onDraw;
    return onDraw;
}

void Camera::OnSwitchedOn() {
    cameras.push_back(this);
}

void Camera::OnSwitchedOff() {
    std::erase(cameras, this);
}

void Camera::UpdateAll() {
    for (VirtualCamera* camera : VirtualCamera::All())
        camera->Follow(static_cast<float>(Time::DeltaSeconds()));
    if (!Main())
        return;
    Main()->FollowLive();
    OnUpdated().Raise();
}

CameraPlace Camera::Place() const {
    return CameraPlace::Of(Transform(), lens);
}

void Camera::FollowLive() {
    VirtualCamera* next = FindLive(live.Get());
    if (!next)
        return;
    if (live.Get() != next) {
        // The first one is taken up at once.
        blended = live ? 0.0f : 1.0f;
        blendFrom = Place();
        live = next;
    }
    if (blended < 1.0f)
        blended = blendSeconds > 0.0f
                      ? std::min(1.0f, blended + static_cast<float>(Time::DeltaSeconds()) / blendSeconds)
                      : 1.0f;
    CameraPlace place = live->Place();
    if (blended < 1.0f)
        place = blendFrom.Toward(place, blended * blended * (3.0f - 2.0f * blended));
    place.ApplyTo(Transform());
    lens = place.lens;
}

View Camera::ViewFor(glm::vec2 size) const {
    const ::Transform& own = Transform();
    const float aspect = size.x / std::max(1.0f, size.y);
    const glm::mat4 place(glm::vec4(own.Right(), 0.0f), glm::vec4(own.Up(), 0.0f),
                          glm::vec4(own.Forward(), 0.0f), glm::vec4(own.Position(), 1.0f));
    const float height = lens.orthographicSize;
    const glm::mat4 projection =
        height > 0.0f ? glm::orthoLH_NO(-height * aspect, height * aspect, -height, height, nearest, farthest)
                      : glm::perspectiveLH_NO(glm::radians(lens.fieldOfView), aspect, nearest, farthest);
    return {glm::inverse(place), projection};
}

Ray Camera::RayThrough(glm::vec2 screenPoint) const {
    const ::Transform& own = Transform();
    if (lens.orthographicSize > 0.0f)
        return {ToWorld(screenPoint), own.Forward()};
    return {own.Position(), glm::normalize(ToWorld(screenPoint, 1.0f) - own.Position())};
}

glm::vec3 Camera::ToWorld(glm::vec2 screenPoint, float depth) const {
    const ::Transform& own = Transform();
    const glm::vec2 size(Screen::Size());
    const float halfHeight = lens.orthographicSize > 0.0f
                                 ? lens.orthographicSize
                                 : std::tan(glm::radians(lens.fieldOfView) * 0.5f) * depth;
    const glm::vec2 away = (screenPoint - size * 0.5f) / (size.y * 0.5f) * halfHeight;
    return own.Position() + own.Right() * away.x + own.Up() * away.y + own.Forward() * depth;
}

glm::vec3 Camera::ToScreen(const glm::vec3& worldPoint) const {
    const ::Transform& own = Transform();
    const glm::vec2 size(Screen::Size());
    const glm::vec3 away = worldPoint - own.Position();
    const float depth = glm::dot(away, own.Forward());
    const float halfHeight = lens.orthographicSize > 0.0f
                                 ? lens.orthographicSize
                                 : std::tan(glm::radians(lens.fieldOfView) * 0.5f) * depth;
    const glm::vec2 seen(glm::dot(away, own.Right()), glm::dot(away, own.Up()));
    return {size * 0.5f + seen / halfHeight * (size.y * 0.5f), depth};
}

std::uint64_t Camera::SightNumber(glm::ivec2 size) const {
    const View seen = ViewFor(glm::vec2(size));
    Sight sight;
    sight.Add(seen.view);
    sight.Add(seen.projection);
    sight.Add(background);
    if (const Light* light = Light::Main())
        light->AddTo(sight);
    for (const MeshRenderer* shown : MeshRenderer::All()) {
        if (!shown->GetMesh())
            continue;
        sight.Add(shown->GetMesh()->Content());
        sight.Add(shown->GetMaterial());
        sight.Add(shown->Transform().WorldMatrix());
    }
    return sight.Number();
}

void Camera::Render(Renderer& renderer, const RenderTarget& target) const {
    renderer.BeginPass(target, background);
    renderer.SetView(ViewFor(glm::vec2(target.Size())));
    renderer.SetLight(Light::Main());
    for (const MeshRenderer* shown : MeshRenderer::All())
        if (shown->GetMesh() && !Light::Replaces(shown->GetMaterial()))
            renderer.DrawMesh(*shown->GetMesh(), shown->GetMaterial(), shown->Transform().WorldMatrix());
    renderer.EndPass();
}
