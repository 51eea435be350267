#include "map/MapScroller.h"

#include "core/GameManager.h"
#include "core/VelmarchControls.h"
#include "map/Fingers.h"
#include "map/things/CollectionItemInputHandler.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Pointer.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <glm/geometric.hpp>

static const ComponentClass<MapScroller> registration;

namespace {

// World units: less is a trembling hand.
constexpr float smallestDrag = 0.001f;

Ref<CameraManager> Manager() {
    return Managers::Instance()->CameraManager();
}

// -1 at the lower edge, 1 at the upper one.
float BorderSide(float place, float size, float share) {
    if (place >= (1.0f - share) * size)
        return 1.0f;
    return place <= share * size ? -1.0f : 0.0f;
}

} // namespace

MapScroller::MapScroller() = default;
MapScroller::~MapScroller() = default;

void MapScroller::Describe(Description<MapScroller>& description) {
    description.Fields<&MapScroller::screenBorderPercentage, &MapScroller::movementSpeed,
                       &MapScroller::gamepadMovementSpeed>();
}

void MapScroller::Setup() {
    if (controls)
        return;
    controls = std::make_unique<VelmarchControls>();
    controls->Map().Move().Performed().Add(this, &MapScroller::OnMove);
    controls->Map().Move().Canceled().Add(this, &MapScroller::OnMoveCanceled);
    controls->Map().Enable();
}

void MapScroller::OnDestroyed() {
    controls.reset();
}

void MapScroller::SetBounds(const MapBounds& newBounds) {
    bounds = newBounds;
    const glm::vec3 offset = Manager()->CameraOffset();
    Manager()->SetCameraBounds(newBounds.MovedBy({-offset.x, 0.0f, -offset.z}));
}

void MapScroller::GoToTarget(const Ref<SceneObject>& target) {
    currentTarget = target;
    if (target)
        Transform().SetPosition(target->Transform().Position());
}

// --- what the player does

// Also while the map is blocked: a key that is still down afterwards moves it.
void MapScroller::OnMove(const InputAction& action) {
    movementAxis = action.Vector();
}

// --- moving

void MapScroller::OnLateFrame() {
    const Ref<CameraManager> manager = Manager();
    if (manager && (manager->IsPointerOverUi() || IsPointerOnThing()))
        restingPlace = Input::PointerPosition();
    if (GameManager::IsPaused() || !manager || manager->IsPausedRendering() || IsBlocked())
        return;
    if (currentTarget)
        Transform().SetPosition(currentTarget->Transform().Position());
    else
        Move(ChooseMovement());
    Transform().SetPosition(bounds.Clamp(Transform().Position()));
}

// Before the map moved: whoever points at something near the edge means to press it.
bool MapScroller::IsPointerOnThing() const {
    const SceneObject* hovered = isAtBorder ? nullptr : Pointer::Hovered();
    return hovered && hovered->GetInParents<CollectionItemInputHandler>();
}

bool MapScroller::IsBlocked() const {
    return ChooseMovement() == MovementType::KeyboardGamepad ? Manager()->AreKeysBlocked()
                                                             : Manager()->IsBlockedByUi();
}

MapScroller::MovementType MapScroller::ChooseMovement() const {
    if (Pointer::IsSwiping() && !Pointer::IsDragging() && !Fingers::ArePinching())
        return MovementType::TouchDrag;
    if (Input::IsHeld(Control::MouseRight) && GameManager::IsCurrentInputMouseKeyboard())
        return MovementType::ClickDrag;
    if (ScreenBorderDirection() != glm::vec2(0.0f))
        return MovementType::ScreenBorder;
    return movementAxis == glm::vec2(0.0f) ? MovementType::None : MovementType::KeyboardGamepad;
}

// With the other devices the mouse lies where it was left. A hand that rests on it trembles.
glm::vec2 MapScroller::ScreenBorderDirection() const {
    if (Platform::IsMobile() || !GameManager::IsCurrentInputMouseKeyboard())
        return glm::vec2(0.0f);
    const glm::vec2 place = Input::PointerPosition();
    const bool isResting = restingPlace && !Pointer::IsDrag(*restingPlace, place, false);
    if (isResting || GameManager::IsCursorOutsideWindow())
        return glm::vec2(0.0f);
    const glm::vec2 size = Screen::Size();
    const float share = screenBorderPercentage / 100.0f;
    return {BorderSide(place.x, size.x, share), BorderSide(place.y, size.y, share)};
}

void MapScroller::Move(MovementType movement) {
    isAtBorder = movement == MovementType::ScreenBorder;
    switch (movement) {
    case MovementType::TouchDrag:
        return Drag(!isDragging);
    case MovementType::ClickDrag:
        return Drag(Input::WasPressed(Control::MouseRight));
    default:
        break;
    }
    if (!Manager()->CameraFollowTarget())
        ResetPosition();
    if (movement == MovementType::KeyboardGamepad) {
        CentreForGamepad();
        return MoveAlong(movementAxis, gamepadMovementSpeed);
    }
    if (movement == MovementType::ScreenBorder)
        return MoveAlong(ScreenBorderDirection(), movementSpeed);
    isDragging = false;
}

// Its cursor is the middle of the view, which otherwise lies beyond this point: it wouldn't get to all that
// the bounds hold. The picture stays where it is.
void MapScroller::CentreForGamepad() {
    if (!GameManager::IsCurrentInputGamepad() || Manager()->GetTrackedObjectOffset() == glm::vec3(0.0f))
        return;
    Manager()->KeepCentred();
    SetMapScrollerToScreenCenterPosition();
}

void MapScroller::MoveAlong(glm::vec2 direction, float speed) {
    const glm::vec2 way = direction * speed * static_cast<float>(Time::DeltaSeconds());
    Transform().SetPosition(Transform().Position() + Transform().Right() * way.x +
                            Transform().Forward() * way.y);
}

void MapScroller::Drag(bool isBeginning) {
    const Camera* camera = Camera::Main();
    if (!camera)
        return;
    const glm::vec3 grabbed = camera->ToWorld(Input::PointerPosition());
    if (isBeginning) {
        dragOrigin = grabbed;
        SetMapScrollerToScreenCenterPosition();
        Manager()->SetCameraFollowTarget(nullptr);
        isDragging = true;
    }
    // A press that began while the map was blocked drags nothing.
    if (!isDragging)
        return;
    const glm::vec3 difference = dragOrigin - grabbed;
    if (glm::length(difference) >= smallestDrag)
        Manager()->SetVirtualCameraDiffPosition(difference);
}

// --- taking the cameras up again

void MapScroller::ResetPosition() {
    followingAgain.Stop();
    followingAgain = FollowAgain();
}

Sequence MapScroller::FollowAgain() {
    SetMapScrollerToScreenCenterPosition();
    Manager()->SetVirtualCameraDamping(false);
    co_await NextFrame();
    Manager()->SetCameraFollowTarget(&Object());
    co_await NextFrame();
    co_await EndOfFrame();
    Manager()->SetVirtualCameraDamping(true);
}

void MapScroller::SetMapScrollerToScreenCenterPosition() {
    const Camera* camera = Camera::Main();
    if (!camera)
        return;
    // What the cameras keep in the middle lies beside and above this point.
    const glm::vec3 seen = camera->ToWorld(Screen::Size() / 2) -
                           Transform().Right() * Manager()->GetActiveVirtualCameraOffset().x -
                           glm::vec3(0.0f, Manager()->GetTrackedObjectOffset().y, 0.0f);
    const Ray ray = camera->RayThrough(camera->ToScreen(seen));
    const glm::vec3 ground = ray.At(-ray.origin.y / ray.direction.y);
    Transform().SetPosition({ground.x, 0.0f, ground.z});
}
