#pragma once

#include "map/MapBounds.h"
#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

#include <vector>

class VirtualCamera;

// The cameras over the map, of which one leads the view: the usual one, one that leaves room for side panels,
// and one for looking at a token beside an open panel.
//
// They follow the same target and zoom together. It only does what the CameraManager asks, but for the zoom,
// which it takes from wheel, fingers and triggers.
class MapCamera : public Component {
public:
    static void Describe(Description<MapCamera>& description);

    void SwitchToDefault() { SwitchCamera(defaultVirtualCamera); }
    void SwitchToOffset() { SwitchCamera(offsetVirtualCamera); }
    void SwitchToLookAtOffset() { SwitchCamera(lookAtOffsetVirtualCamera); }
    void OffsetCamera(bool state);

    // None as soon as one of the cameras follows nothing.
    Ref<SceneObject> FollowTarget() const;
    void SetFollowTarget(const Ref<SceneObject>& target);
    void SetZoomLevels(float min, float max);
    void SetBounds(const MapBounds& newBounds) { bounds = newBounds; }

    // How far the live camera looks beside its target, and how far above it.
    glm::vec3 GetActiveVirtualCameraOffset() const;
    glm::vec3 GetTrackedObjectOffset() const;
    // The target in the very middle of the picture, or a little below.
    void ToggleCameraCentered(bool isCentered);
    void SetVirtualCameraDamping(bool isOn);
    void SetVirtualCameraZoomToValue(float size);
    // Moves the cameras over the ground by what a point of the picture should move.
    void SetVirtualCameraAppliedAngleAxisPosition(const glm::vec3& difference);

protected:
    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    void SwitchCamera(const Ref<VirtualCamera>& live);
    // Which way and how far the player zooms in this frame: below 0 is nearer.
    static float ZoomIncrement();
    float ZoomSpeed() const;

    Ref<VirtualCamera> activeVirtualCamera;
    Ref<VirtualCamera> defaultVirtualCamera;
    Ref<VirtualCamera> offsetVirtualCamera;
    Ref<VirtualCamera> lookAtOffsetVirtualCamera;
    float defaultZoomLevel = 0.15f;
    float mouseZoomSpeed = 20.0f;
    float gamepadZoomSpeed = 10.0f;
    float touchZoomSpeed = 5.0f;
    float zoomMin = 0.05f;
    float zoomMax = 0.15f;
    glm::vec3 trackedObjectOffset{0.0f, 0.05f, 0.0f};
    std::vector<Ref<VirtualCamera>> allVirtualCameras;
    MapBounds bounds;
};
