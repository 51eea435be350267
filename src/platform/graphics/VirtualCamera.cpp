#include "platform/graphics/VirtualCamera.h"

#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<VirtualCamera> registration;

namespace {

std::vector<VirtualCamera*> cameras;

// What is left of the way after some time, when a hundredth is left after the damping's seconds.
float RestAfter(float seconds, float damping) {
    return damping > 0.0f ? std::pow(0.01f, seconds / damping) : 0.0f;
}

} // namespace

void VirtualCamera::Describe(Description<VirtualCamera>& description) {
    using Self = VirtualCamera;
    description.Fields<&Self::priority>()
        .Field("follow", &Self::target)
        .Fields<&Self::trackedObjectOffset, &Self::damping, &Self::cameraOffset, &Self::distance>()
        .Property("orthographicSize", &Self::OrthographicSize, &Self::SetOrthographicSize);
}

const std::vector<VirtualCamera*>& VirtualCamera::All() {
    return cameras;
}

void VirtualCamera::OnSwitchedOn() {
    cameras.push_back(this);
    hasFollowed = false;
}

void VirtualCamera::OnSwitchedOff() {
    std::erase(cameras, this);
}

CameraPlace VirtualCamera::Place() const {
    CameraPlace place = CameraPlace::Of(Transform(), lens);
    place.position += place.rotation * cameraOffset;
    return place;
}

void VirtualCamera::Follow(float seconds) {
    if (!target)
        return;
    const ::Transform& followed = target->Transform();
    const ::Transform& own = Transform();
    const glm::vec3 point = followed.Position() + followed.Right() * trackedObjectOffset.x +
                            followed.Up() * trackedObjectOffset.y +
                            followed.Forward() * trackedObjectOffset.z;
    if (distance <= 0.0f)
        distance = std::max(0.01f, glm::dot(point - own.Position(), own.Forward()));

    const glm::vec3 way = point - own.Forward() * distance - own.Position();
    glm::vec3 rest(0.0f);
    if (std::exchange(hasFollowed, true))
        rest = own.Right() * glm::dot(way, own.Right()) * RestAfter(seconds, damping.x) +
               own.Up() * glm::dot(way, own.Up()) * RestAfter(seconds, damping.y) +
               own.Forward() * glm::dot(way, own.Forward()) * RestAfter(seconds, damping.z);
    Transform().SetPosition(own.Position() + way - rest);
}
