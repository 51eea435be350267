#include "platform/ui/Pointer.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Dispatch.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Surroundings.h"
#include "platform/ui/Toggle.h"

#include <algorithm>
#include <array>

namespace {

// What a held button is busy with.
struct Press {
    bool isStill = false; // it has never gone farther than a hand trembles
    bool isDragging = false;
    glm::vec2 position{0.0f};
    Ref<SceneObject> pressed;
    Ref<SceneObject> clicked;
    Ref<SceneObject> dragged;
};

struct Click {
    double seconds = -1.0;
    glm::vec2 position{0.0f};
    Ref<SceneObject> object; // also none, where nothing takes clicks
};

glm::vec2 position(-1.0f);
bool isPresent = false; // a finger is nowhere between two touches
bool isTouch = false;
std::vector<Ref<SceneObject>> entered; // the topmost object under the pointer and all above it
std::array<Press, 3> presses;
Click lastClick;

PointerEvent EventAt(PointerButton button, glm::vec2 movement = glm::vec2(0.0f)) {
    PointerEvent event;
    event.position = position;
    event.pressPosition = presses[static_cast<int>(button)].position;
    event.movement = movement;
    event.button = button;
    event.isTouch = isTouch;
    return event;
}

bool IsHit(const RectTransform& rect, const Surroundings& here, glm::vec2 point) {
    const std::vector<Graphic*>& graphics = rect.SwitchedOn().graphics;
    if (std::none_of(graphics.begin(), graphics.end(),
                     [](const Graphic* graphic) { return graphic->CatchesPointer(); }))
        return false;
    const glm::mat2 turn(here.place[0], here.place[1]);
    if (glm::determinant(turn) == 0.0f)
        return false;
    return rect.LaidOutArea().Contains(glm::inverse(turn) * (point - here.place[2]));
}

// Last drawn, first hit.
SceneObject* HitTree(const RectTransform& rect, const Surroundings& above, glm::vec2 point) {
    const Surroundings here = above.Below(rect);
    if (!here.catchesPointer)
        return nullptr;
    if (here.clip.Contains(point)) {
        const std::vector<SceneObject*>& children = rect.Object().Children();
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            const RectTransform* below = (*child)->IsActiveInTree() ? RectTransform::Find(**child) : nullptr;
            if (!below || below->SwitchedOn().canvas)
                continue;
            if (SceneObject* hit = HitTree(*below, here, point))
                return hit;
        }
    }
    return above.clip.Contains(point) && IsHit(rect, here, point) ? &rect.Object() : nullptr;
}

// What has no handler, a wall or the ground, is looked through.
SceneObject* WorldAt(glm::vec2 point) {
    const Camera* camera = Camera::Main();
    if (!camera)
        return nullptr;
    std::array<RayHit, 32> hits;
    const int count = camera->RayThrough(point).Cast(hits);
    for (int i = 0; i < count; ++i) {
        SceneObject* object = hits[static_cast<std::size_t>(i)].object.Get();
        if (NearestWith<HoverHandler>(object) || NearestWith<ClickHandler>(object))
            return object;
    }
    return nullptr;
}

// Beside the window there is nothing, even where a panel reaches over its edge.
SceneObject* ObjectAt(glm::vec2 point) {
    const Rectangle screen{glm::vec2(0.0f), glm::vec2(Screen::Size())};
    if (!screen.Contains(point))
        return nullptr;
    SceneObject* hit = Pointer::InterfaceAt(point);
    return hit ? hit : WorldAt(point);
}

bool IsInReach(const Rectangle& area, glm::vec2 finger) {
    constexpr float fingerPoints = 44.0f;
    const glm::vec2 reach = glm::max(area.high - area.low, fingerPoints * Window::PixelsPerPoint()) * 0.5f;
    return glm::all(glm::lessThanEqual(glm::abs(finger - area.Center()), reach));
}

// What a finger means that met nothing to press: the one control that is clearly nearest. It may be switched
// off, and then its neighbour wasn't meant either.
SceneObject* ButtonBeside(glm::vec2 finger) {
    constexpr float clearly = 2.0f; // times as far as the nearest one
    const Selectable* nearest = nullptr;
    float shortest = 100.0f * Window::PixelsPerPoint(); // further ones don't matter
    float second = shortest;
    for (const Selectable* control : Selectable::All()) {
        const Rectangle area = RectTransform::Of(control->Object()).WorldArea();
        const glm::vec2 edge = glm::clamp(finger, area.low, glm::max(area.high - 1.0f, area.low));
        const float distance = glm::distance(finger, edge);
        // It may be scrolled out of its list there, or lie under another panel.
        if (distance >= second || NearestWith<PressHandler>(ObjectAt(edge)) != &control->Object())
            continue;
        second = std::max(distance, shortest);
        if (distance < shortest) {
            shortest = distance;
            nearest = control;
        }
    }
    if (!nearest || second < clearly * shortest)
        return nullptr;
    SceneObject& object = nearest->Object();
    const bool isButton = object.Get<Button>() || object.Get<Toggle>();
    return isButton && IsInReach(RectTransform::Of(object).WorldArea(), finger) ? &object : nullptr;
}

// Where a click there goes. The map has no use for a finger's reach: a tap gives orders anywhere on it.
SceneObject* ClickTarget(glm::vec2 place, bool isStill) {
    SceneObject* hit = ObjectAt(place);
    for (SceneObject* object = hit; object; object = object->Parent())
        for (const ClickHandler* handler : HandlersOn<ClickHandler>(*object))
            if (handler->TakesClick(place))
                return object;
    const bool isBeside =
        isTouch && isStill && hit && RectTransform::Find(*hit) && !NearestWith<PressHandler>(hit);
    return isBeside ? ButtonBeside(place) : nullptr;
}

// A list that runs on after a swipe is stopped by a finger, as it is on every phone.
bool StopsList(SceneObject* hit) {
    bool isStopped = false;
    for (SceneObject* object = hit; object; object = object->Parent())
        if (ScrollView* list = object->Get<ScrollView>())
            isStopped |= list->StopUnderFinger();
    return isStopped;
}

// The second click of a double click means what was there before, and not what the first one has brought.
bool HasJustChanged(glm::vec2 place) {
    constexpr double secondsOfDoubleClick = 0.5;
    return Time::RealSeconds() - lastClick.seconds < secondsOfDoubleClick &&
           !Pointer::IsDrag(lastClick.position, place, isTouch) &&
           ClickTarget(lastClick.position, true) != lastClick.object.Get();
}

void Enter(SceneObject* object, glm::vec2 movement = glm::vec2(0.0f)) {
    std::vector<Ref<SceneObject>> now;
    for (SceneObject* at = object; at; at = at->Parent())
        now.emplace_back(at);
    const std::vector<Ref<SceneObject>> before = std::exchange(entered, now);
    const PointerEvent event = EventAt(PointerButton::Left, movement);
    for (const Ref<SceneObject>& left : before)
        if (left && std::find(now.begin(), now.end(), left) == now.end())
            Dispatch<HoverHandler>(left.Get(), [&](HoverHandler& handler) { handler.OnPointerExit(event); });
    for (auto at = now.rbegin(); at != now.rend(); ++at)
        if (*at && std::find(before.begin(), before.end(), *at) == before.end())
            Dispatch<HoverHandler>(at->Get(), [&](HoverHandler& handler) { handler.OnPointerEnter(event); });
}

void LetGo(const Ref<SceneObject>& pressed, const PointerEvent& event) {
    Dispatch<PressHandler>(pressed.Get(), [&](PressHandler& handler) { handler.OnPointerUp(event); });
}

void End(const Press& press, const PointerEvent& event) {
    LetGo(press.pressed, event);
    if (press.isDragging)
        Dispatch<DragHandler>(press.dragged.Get(), [&](DragHandler& handler) { handler.OnDragEnd(event); });
}

SceneObject* TakerOf(const PointerEvent& drag, SceneObject* nearest) {
    for (SceneObject* object = nearest; object; object = NearestWith<DragHandler>(object->Parent()))
        for (Component* component : object->Components())
            if (const auto* handler = dynamic_cast<const DragHandler*>(component))
                if (handler->TakesDrag(drag))
                    return object;
    return nearest;
}

// No hand lies still: until it has clearly moved, it is where it has pressed.
bool IsTrembling(glm::vec2 newPosition) {
    for (Press& press : presses)
        press.isStill = press.isStill && !Pointer::IsDrag(press.position, newPosition, isTouch);
    return std::ranges::any_of(presses, &Press::isStill);
}

void Drag(PointerButton button, glm::vec2 movement) {
    Press& press = presses[static_cast<int>(button)];
    if (!press.dragged)
        return;
    const PointerEvent event = EventAt(button, movement);
    if (press.isDragging) {
        Dispatch<DragHandler>(press.dragged.Get(), [&](DragHandler& handler) { handler.OnDrag(event); });
        return;
    }
    press.dragged = TakerOf(event, press.dragged.Get());
    press.isDragging = true;
    press.clicked = nullptr;
    // What lies on a scrolled list is no longer held, a slider still is.
    if (press.pressed != press.dragged)
        LetGo(std::exchange(press.pressed, nullptr), event);
    Dispatch<DragHandler>(press.dragged.Get(), [&](DragHandler& handler) { handler.OnDragBegin(event); });
}

} // namespace

void Pointer::MoveTo(glm::vec2 newPosition) {
    if (IsTrembling(newPosition))
        return;
    const glm::vec2 movement = newPosition - position;
    position = newPosition;
    isPresent = true;
    Refresh(movement);
    for (const PointerButton button : {PointerButton::Left, PointerButton::Right, PointerButton::Middle})
        Drag(button, movement);
}

void Pointer::Press(glm::vec2 newPosition, PointerButton button) {
    ::Press& press = presses[static_cast<int>(button)];
    End(std::exchange(press, {}), EventAt(button)); // of another device
    // What is entered now sees that nothing was dragged there.
    press.position = newPosition;
    MoveTo(newPosition);
    press.isStill = true;
    SceneObject* hit = Hovered();
    if (!isTouch || !StopsList(hit)) {
        press.pressed = NearestWith<PressHandler>(hit);
        press.clicked = HasJustChanged(position) ? nullptr : ClickTarget(position, true);
    }
    press.dragged = NearestWith<DragHandler>(hit);
    const bool isBetweenKeys = hit && ScreenKeyboard::Has(*hit);
    if (button == PointerButton::Left && !isBetweenKeys &&
        NearestWith<SelectionHandler>(hit) != Selection::Current())
        Selection::Clear();
    const PointerEvent event = EventAt(button);
    Dispatch<PressHandler>(press.pressed.Get(), [&](PressHandler& handler) { handler.OnPointerDown(event); });
}

void Pointer::Release(glm::vec2 newPosition, PointerButton button) {
    if (!isPresent) // what was held has been cancelled
        return;
    MoveTo(newPosition);
    const PointerEvent event = EventAt(button);
    const ::Press press = std::exchange(presses[static_cast<int>(button)], {});
    End(press, event);
    if (press.clicked.Get() != ClickTarget(position, press.isStill))
        return;
    lastClick = {Time::RealSeconds(), position, press.clicked};
    ScreenKeyboard::CloseWhenLeft();
    Dispatch<ClickHandler>(press.clicked.Get(),
                           [&](ClickHandler& handler) { handler.OnPointerClick(event); });
}

void Pointer::Scroll(glm::vec2 notches) {
    PointerEvent event = EventAt(PointerButton::Left);
    event.scroll = notches;
    SceneObject* object = Hovered();
    while (object && std::ranges::none_of(HandlersOn<ScrollHandler>(*object), &ScrollHandler::TakesScroll))
        object = object->Parent();
    Dispatch<ScrollHandler>(object, [&](ScrollHandler& handler) { handler.OnScroll(event); });
}

void Pointer::TouchDown(glm::vec2 newPosition) {
    isTouch = true;
    position = newPosition;
    Press(newPosition);
}

void Pointer::TouchMove(glm::vec2 newPosition) {
    MoveTo(newPosition);
}

void Pointer::TouchUp(glm::vec2 newPosition) {
    Release(newPosition);
    Enter(nullptr);
    Cancel(); // also what the mouse holds: a pointer that is nowhere hears no release
}

void Pointer::GiveUpClick() {
    ::Press& press = presses[static_cast<int>(PointerButton::Left)];
    press.clicked = nullptr;
    LetGo(std::exchange(press.pressed, nullptr), EventAt(PointerButton::Left));
}

void Pointer::Cancel() {
    for (const PointerButton button : {PointerButton::Left, PointerButton::Right, PointerButton::Middle}) {
        const PointerEvent event = EventAt(button);
        End(std::exchange(presses[static_cast<int>(button)], {}), event);
    }
    isPresent = false;
    isTouch = false;
    Enter(nullptr);
}

bool Pointer::IsDrag(glm::vec2 from, glm::vec2 to, bool isTouch) {
    constexpr float shareOfHeight = 0.01f;
    constexpr float tremblePoints = 9.6f; // 1.5 mm
    const float still = shareOfHeight * static_cast<float>(Screen::Size().y);
    return glm::distance(from, to) >=
           (isTouch ? std::max(still, tremblePoints * Window::PixelsPerPoint()) : still);
}

glm::vec2 Pointer::Position() {
    return position;
}

bool Pointer::HoldsControl() {
    const Ref<SceneObject>& clicked = presses[static_cast<int>(PointerButton::Left)].clicked;
    return clicked && clicked->Get<Selectable>();
}

bool Pointer::IsSwiping() {
    return isTouch && !presses[static_cast<int>(PointerButton::Left)].isStill;
}

bool Pointer::IsDragging() {
    return std::ranges::any_of(presses, &::Press::isDragging);
}

SceneObject* Pointer::Hovered() {
    return entered.empty() ? nullptr : entered.front().Get();
}

SceneObject* Pointer::InterfaceAt(glm::vec2 point) {
    Layout::Update();
    const std::vector<Canvas*> canvases = Canvas::InDrawingOrder();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if (SceneObject* hit = HitTree((*canvas)->Rect(), Surroundings::Of((*canvas)->Rect()), point))
            return hit;
    return nullptr;
}

void Pointer::Refresh(glm::vec2 movement) {
    if (!isPresent)
        return;
    SceneObject* hit = ObjectAt(position);
    if (hit != Hovered())
        Enter(hit, movement);
}

void Pointer::Reset() {
    presses = {};
    lastClick = {};
    entered.clear();
    position = glm::vec2(-1.0f);
    isPresent = false;
    isTouch = false;
}
