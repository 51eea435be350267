#pragma once

#include "platform/graphics/CameraPlace.h"
#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

#include <vector>

// A place from which the main camera may look. Of those switched on, the one with the highest priority is
// live, and the main camera glides to it.
//
// With a target it keeps it in the middle of the picture, at the distance and angle at which it was placed in
// the scene. Without one it stays where it is put.
class VirtualCamera : public Component {
public:
    static void Describe(Description<VirtualCamera>& description);

    int Priority() const { return priority; }
    void SetPriority(int newPriority) { priority = newPriority; }

    SceneObject* FollowTarget() const { return target.Get(); }
    void SetFollowTarget(SceneObject* newTarget) { target = newTarget; }

    // The point that is kept in the middle, seen from the target along its own axes.
    const glm::vec3& TrackedObjectOffset() const { return trackedObjectOffset; }
    void SetTrackedObjectOffset(const glm::vec3& offset) { trackedObjectOffset = offset; }
    // Seconds that the camera takes to catch up along its own axes; 0 follows at once.
    void SetDamping(const glm::vec3& seconds) { damping = seconds; }
    // Moves what is seen along the camera's own axes; the camera's position doesn't count it.
    const glm::vec3& CameraOffset() const { return cameraOffset; }
    void SetCameraOffset(const glm::vec3& offset) { cameraOffset = offset; }

    float OrthographicSize() const { return lens.orthographicSize; }
    void SetOrthographicSize(float size) { lens.orthographicSize = size; }

    // Where the main camera stands when this one leads it.
    CameraPlace Place() const;
    void Follow(float seconds);

    static const std::vector<VirtualCamera*>& All();

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    int priority = 0;
    Ref<SceneObject> target;
    glm::vec3 trackedObjectOffset{0.0f};
    glm::vec3 damping{1.0f};
    glm::vec3 cameraOffset{0.0f};
    Lens lens;
    float distance = 0.0f; // from the followed point; 0 until it is taken from the scene
    bool hasFollowed = false;
};
