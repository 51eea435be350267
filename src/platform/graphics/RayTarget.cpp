#include "platform/graphics/RayTarget.h"

#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Transform.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<RayTarget> registration;

namespace {

std::vector<RayTarget*> targets;

} // namespace

void RayTarget::Describe(Description<RayTarget>& description) {
    description.Fields<&RayTarget::shape, &RayTarget::center, &RayTarget::size>();
}

const std::vector<RayTarget*>& RayTarget::All() {
    return targets;
}

void RayTarget::OnSwitchedOn() {
    targets.push_back(this);
}

void RayTarget::OnSwitchedOff() {
    std::erase(targets, this);
}

// The ray is moved into the object's own space without being shortened there, so that distances stay those
// of the world.
std::optional<RayHit> RayTarget::Meet(const Ray& ray) const {
    const glm::mat4 toLocal = glm::inverse(Transform().WorldMatrix());
    const Ray local{glm::vec3(toLocal * glm::vec4(ray.origin, 1.0f)), glm::mat3(toLocal) * ray.direction};
    std::optional<RayHit> hit;
    if (shape == Shape::Mesh) {
        const auto* renderer = Object().Get<MeshRenderer>();
        if (renderer && renderer->GetMesh())
            hit = MeetMesh(local, *renderer->GetMesh());
    } else {
        glm::vec3 half = size * 0.5f;
        if (shape == Shape::Plane)
            half.y = 0.0f;
        const std::optional<float> distance =
            shape == Shape::Sphere ? MeetSphere(local) : MeetBox(local, center - half, center + half);
        if (distance) {
            const glm::vec3 share = (local.At(*distance) - center) / size + 0.5f;
            hit = RayHit{.distance = *distance, .coordinates = {share.x, share.z}};
        }
    }
    if (hit)
        hit->point = ray.At(hit->distance);
    return hit;
}

std::optional<float> RayTarget::MeetBox(const Ray& local, const glm::vec3& low, const glm::vec3& high) const {
    float enters = 0.0f;
    float leaves = Ray::endless;
    for (int axis = 0; axis < 3; ++axis) {
        if (local.direction[axis] == 0.0f) {
            if (local.origin[axis] < low[axis] || local.origin[axis] > high[axis])
                return std::nullopt;
            continue;
        }
        const float one = (low[axis] - local.origin[axis]) / local.direction[axis];
        const float other = (high[axis] - local.origin[axis]) / local.direction[axis];
        enters = std::max(enters, std::min(one, other));
        leaves = std::min(leaves, std::max(one, other));
    }
    return enters <= leaves ? std::optional(enters) : std::nullopt;
}

std::optional<float> RayTarget::MeetSphere(const Ray& local) const {
    const glm::vec3 away = local.origin - center;
    const float radius = size.x * 0.5f;
    const float a = glm::dot(local.direction, local.direction);
    const float b = glm::dot(away, local.direction);
    const float c = glm::dot(away, away) - radius * radius;
    const float inside = b * b - a * c;
    if (inside < 0.0f)
        return std::nullopt;
    const float leaves = (-b + std::sqrt(inside)) / a;
    return leaves < 0.0f ? std::nullopt : std::optional(std::max(0.0f, (-b - std::sqrt(inside)) / a));
}

std::optional<RayHit> RayTarget::MeetMesh(const Ray& local, const Mesh& mesh) const {
    if (!MeetBox(local, mesh.Low(), mesh.High()))
        return std::nullopt;
    std::optional<RayHit> nearest;
    const std::vector<std::uint32_t>& triangles = mesh.Triangles();
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Mesh::Corner& corner = mesh.Corners()[triangles[i]];
        const Mesh::Corner& second = mesh.Corners()[triangles[i + 1]];
        const Mesh::Corner& third = mesh.Corners()[triangles[i + 2]];
        const glm::vec3 along = second.position - corner.position;
        const glm::vec3 across = third.position - corner.position;
        const glm::vec3 side = glm::cross(local.direction, across);
        const float volume = glm::dot(along, side);
        if (volume == 0.0f)
            continue;
        const glm::vec3 away = local.origin - corner.position;
        const glm::vec3 turned = glm::cross(away, along);
        const float toSecond = glm::dot(away, side) / volume;
        const float toThird = glm::dot(local.direction, turned) / volume;
        const float distance = glm::dot(across, turned) / volume;
        if (toSecond < 0.0f || toThird < 0.0f || toSecond + toThird > 1.0f || distance < 0.0f ||
            (nearest && nearest->distance <= distance))
            continue;
        nearest = RayHit{.distance = distance,
                         .coordinates = corner.coordinates * (1.0f - toSecond - toThird) +
                                        second.coordinates * toSecond + third.coordinates * toThird};
    }
    return nearest;
}
