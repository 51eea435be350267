#include "map/MapCamera.h"

#include "core/GameManager.h"
#include "map/Fingers.h"
#include "map/camera/CameraManager.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/VirtualCamera.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <glm/ext/quaternion_trigonometric.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>

static const ComponentClass<MapCamera> registration;

namespace {

constexpr int livePriority = 10;

// The cameras look down by 40 degrees: so far lies the picture's upright from the ground.
constexpr float groundAngle = 50.0f;

constexpr float offsetOnPhones = 0.01f;

// A map shows as much from left to right on every screen: on a tablet some of its things stood outside. Its
// drawing goes on far enough for screens from 4:3 to 12:5, and others see less of it.
float ForWidth(float size) {
    constexpr float usualProportions = 16.0f / 9.0f;
    const glm::vec2 screen(Screen::Size());
    const float proportions = screen.x / screen.y;
    const float drawn = std::clamp(proportions, 4.0f / 3.0f, 12.0f / 5.0f);
    return size * std::max(usualProportions / drawn, 1.0f) * std::min(drawn / proportions, 1.0f);
}

bool IsTriggerPulled() {
    return Input::IsHeld(Control::LeftTrigger) || Input::IsHeld(Control::RightTrigger);
}

} // namespace

void MapCamera::Describe(Description<MapCamera>& description) {
    using Self = MapCamera;
    description
        .Fields<&Self::defaultVirtualCamera, &Self::offsetVirtualCamera, &Self::lookAtOffsetVirtualCamera,
                &Self::defaultZoomLevel, &Self::trackedObjectOffset>();
}

void MapCamera::OnFirstFrame() {
    // The menu of a token stands at its left there.
    if (Platform::IsMobile())
        offsetVirtualCamera->SetCameraOffset({offsetOnPhones, 0.0f, 0.0f});
    allVirtualCameras = {defaultVirtualCamera, offsetVirtualCamera, lookAtOffsetVirtualCamera};
    SwitchToDefault();
    activeVirtualCamera->SetOrthographicSize(ForWidth(defaultZoomLevel));
}

void MapCamera::SwitchCamera(const Ref<VirtualCamera>& live) {
    activeVirtualCamera = live;
    for (const Ref<VirtualCamera>& camera : allVirtualCameras)
        camera->SetPriority(camera == live ? livePriority : 0);
}

void MapCamera::OffsetCamera(bool state) {
    const Ref<CameraManager> manager = Managers::Instance()->CameraManager();
    if (!state)
        SwitchToDefault();
    else if (manager && manager->LookAtModeTargetToken())
        SwitchToLookAtOffset();
    else
        SwitchToOffset();
}

// --- following

Ref<SceneObject> MapCamera::FollowTarget() const {
    Ref<SceneObject> target;
    for (const Ref<VirtualCamera>& camera : allVirtualCameras) {
        target = camera->FollowTarget();
        if (!target)
            return nullptr;
    }
    return target;
}

void MapCamera::SetFollowTarget(const Ref<SceneObject>& target) {
    for (const Ref<VirtualCamera>& camera : allVirtualCameras)
        camera->SetFollowTarget(target.Get());
}

glm::vec3 MapCamera::GetActiveVirtualCameraOffset() const {
    return activeVirtualCamera ? activeVirtualCamera->CameraOffset() : glm::vec3(0.0f);
}

glm::vec3 MapCamera::GetTrackedObjectOffset() const {
    return allVirtualCameras.empty() ? glm::vec3(0.0f) : allVirtualCameras.front()->TrackedObjectOffset();
}

void MapCamera::ToggleCameraCentered(bool isCentered) {
    for (const Ref<VirtualCamera>& camera : allVirtualCameras)
        camera->SetTrackedObjectOffset(isCentered ? glm::vec3(0.0f) : trackedObjectOffset);
}

void MapCamera::SetVirtualCameraDamping(bool isOn) {
    for (const Ref<VirtualCamera>& camera : allVirtualCameras)
        camera->SetDamping(glm::vec3(isOn ? 1.0f : 0.0f));
}

void MapCamera::SetVirtualCameraAppliedAngleAxisPosition(const glm::vec3& difference) {
    for (const Ref<VirtualCamera>& camera : allVirtualCameras) {
        ::Transform& place = camera->Transform();
        const glm::vec3 way = glm::angleAxis(glm::radians(groundAngle), place.Right()) * difference;
        place.SetPosition(bounds.Clamp(place.Position() + glm::vec3(way.x, 0.0f, way.z)));
    }
}

// --- zoom

void MapCamera::SetZoomLevels(float min, float max) {
    zoomMin = min;
    zoomMax = max;
}

void MapCamera::SetVirtualCameraZoomToValue(float size) {
    for (const Ref<VirtualCamera>& camera : allVirtualCameras)
        camera->SetOrthographicSize(size);
}

void MapCamera::OnLateFrame() {
    const Ref<CameraManager> manager = Managers::Instance()->CameraManager();
    if (GameManager::IsPaused() || !manager || !activeVirtualCamera)
        return;
    const bool isBlocked = manager->IsBlockedByUi();
    const float increment = isBlocked ? 0.0f : ZoomIncrement();
    const float step = std::clamp(ZoomSpeed() * static_cast<float>(Time::DeltaSeconds()), 0.0f, 1.0f);
    for (const Ref<VirtualCamera>& camera : allVirtualCameras) {
        const float size = activeVirtualCamera->OrthographicSize();
        const float wanted =
            isBlocked ? size : std::min(std::max(size + increment, zoomMin), ForWidth(zoomMax));
        camera->SetOrthographicSize(size + (wanted - size) * step);
    }
}

float MapCamera::ZoomIncrement() {
    if (const glm::vec2 scroll = Input::Scroll(); scroll.y != 0.0f)
        return -scroll.y / glm::length(scroll);
    if (Fingers::ArePinching())
        return Fingers::PinchStep();
    if (Input::IsHeld(Control::LeftTrigger))
        return Input::Value(Control::LeftTrigger);
    return Input::IsHeld(Control::RightTrigger) ? -Input::Value(Control::RightTrigger) : 0.0f;
}

float MapCamera::ZoomSpeed() const {
    if (IsTriggerPulled())
        return gamepadZoomSpeed;
    if (Fingers::ArePinching())
        return touchZoomSpeed;
    // Touchpads and fine wheels tell of one notch in many small parts.
    const float notches = glm::length(Input::Scroll());
    return notches > 0.0f ? mouseZoomSpeed * std::min(notches, 1.0f) : mouseZoomSpeed;
}
