#pragma once

#include "platform/graphics/CameraPlace.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Ray.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <cstdint>

class VirtualCamera;

// The eye of a scene. Where there are virtual cameras, it stands where the live one says.
//
// Points of the screen are pixels from the bottom left.
class Camera : public Component {
public:
    static void Describe(Description<Camera>& description);

    // The one that is switched on, or none.
    static Camera* Main();

    // Once a frame after the main camera was placed, also when nothing has moved. Silent while it is off.
    static Event<>& OnUpdated();
    // Before its picture is made, which not every frame needs: for textures that are drawn for the world.
    static Event<>& OnDraw();

    // The point of the world at so much depth before the camera.
    glm::vec3 ToWorld(glm::vec2 screenPoint, float depth = 0.0f) const;
    // The point of the screen, and the depth as z.
    glm::vec3 ToScreen(const glm::vec3& worldPoint) const;
    Ray RayThrough(glm::vec2 screenPoint) const;

    // Half of the height that is seen, in world units.
    float OrthographicSize() const { return lens.orthographicSize; }
    void SetOrthographicSize(float size) { lens.orthographicSize = size; }

    // The virtual camera that leads this one, or none.
    VirtualCamera* Live() const { return live.Get(); }

    // Draws the world as it is seen now.
    void Render(Renderer& renderer, const RenderTarget& target) const;

    // Another one as soon as Render would draw another picture.
    std::uint64_t SightNumber(glm::ivec2 size) const;

    // Called by the frame loop.
    static void UpdateAll();

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    View ViewFor(glm::vec2 size) const;
    void FollowLive();
    CameraPlace Place() const;

    Lens lens;
    float nearest = 0.01f;
    float farthest = 100.0f;
    Color background{0.765f, 0.816f, 0.784f};
    float blendSeconds = 1.0f;

    Ref<VirtualCamera> live;
    CameraPlace blendFrom;
    float blended = 1.0f; // share of the way from there to the live camera
};
