#pragma once

#include "map/MapBounds.h"
#include "map/camera/CameraManager.h"
#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <memory>
#include <optional>

class InputAction;
class VelmarchControls;

// The point of the map that the cameras follow. The player moves it by keys, stick, the screen's edges or by
// dragging the ground; the game puts it on a token.
//
// During a drag the cameras leave it and are moved directly, so that the ground stays under the pointer.
// Afterwards it takes its place under the middle of the screen, and they follow it again.
class MapScroller : public Component {
public:
    static void Describe(Description<MapScroller>& description);
    MapScroller();
    ~MapScroller() override;

    // From here on it listens to the player.
    void Setup();
    void SetBounds(const MapBounds& newBounds);
    // Jumps there and stays there; none releases it where it is.
    void GoToTarget(const Ref<SceneObject>& target);
    // Lets the cameras follow again, without a jump of the picture.
    void ResetPosition();

protected:
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    using MovementType = CameraManager::MovementType;

    void OnMove(const InputAction& action);
    void OnMoveCanceled() { movementAxis = glm::vec2(0.0f); }

    bool IsBlocked() const;
    bool IsPointerOnThing() const;
    MovementType ChooseMovement() const;
    void Move(MovementType movement);
    void CentreForGamepad();
    void MoveAlong(glm::vec2 direction, float speed);
    void Drag(bool isBeginning);
    Sequence FollowAgain();
    void SetMapScrollerToScreenCenterPosition();
    glm::vec2 ScreenBorderDirection() const;

    float screenBorderPercentage = 5.0f;
    float movementSpeed = 0.5f; // world units a second, at the screen's edge
    float gamepadMovementSpeed = 0.25f;
    MapBounds bounds;
    Ref<SceneObject> currentTarget;
    bool isDragging = false; // the place where the drag began is known
    glm::vec2 movementAxis{0.0f};
    bool isAtBorder = false;               // the mouse moves the map there
    std::optional<glm::vec2> restingPlace; // of the mouse on what can be pressed: that may have gone since
    glm::vec3 dragOrigin{0.0f};
    Sequence followingAgain;
    std::unique_ptr<VelmarchControls> controls;
};
