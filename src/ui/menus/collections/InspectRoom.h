#pragma once

#include "platform/graphics/Material.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/input/InputAction.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/Selectable.h"
#include "ui/framework/panels/PanelButtons.h"

#include <glm/gtc/quaternion.hpp>

#include <memory>
#include <optional>
#include <string>

class Image;
class Mesh;
class Texture;

// A thing from the collection, held in the hand: the player turns it by dragging, or with the stick while it
// is selected. It draws itself, and only when something has changed.
class InspectRoom : public Selectable, public NavigationHandler, public DragHandler {
public:
    static void Describe(Description<InspectRoom>& description);

    // What isn't unlocked is seen as a silhouette. A missing thing leaves an empty frame.
    void Setup(const std::string& nameInDatabase, bool isUnlocked);

    // The nearest point of the thing's mesh at that place of the screen, or nothing.
    std::optional<glm::vec3> PointUnder(glm::vec2 place) const;

    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    bool OnNavigate(Direction direction) override; // the stick turns the thing, the pad leads on

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    void OnRotate(const InputAction& action);
    void Follow(glm::vec2 place);
    void Turn(const glm::quat& rotation);
    glm::mat4 Placement() const;             // from the mesh into the room, whose middle is the thing's
    glm::vec2 InRoom(glm::vec2 place) const; // a place of the screen
    glm::vec3 OnBall(glm::vec2 point) const; // as seen from its middle
    void Release();
    void Draw();

    Ref<Image> picture;
    Ref<SceneObject> stickHint; // seen while the stick turns the thing
    float rotationSpeed = 3.0f; // degrees a frame of a sixtieth second, with the stick at its end

    Ref<Mesh> mesh;
    Ref<Texture> sheet;
    Material material;
    glm::mat4 held{1.0f}; // as the thing's asset says, from what fits into the view
    glm::quat turned{1.0f, 0.0f, 0.0f, 0.0f};
    float ballRadius = 1.0f; // of the ball on which the point lies that the finger holds
    glm::vec2 finger{0.0f};  // in the room
    glm::vec2 gamepadAxis{0.0f};
    std::unique_ptr<RenderTarget> target;
    int drawnAmong = 0; // OpenGlContext::Drawings
    bool isOutdated = false;
    PanelButtons buttons;
};
