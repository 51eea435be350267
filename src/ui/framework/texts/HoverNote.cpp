#include "ui/framework/texts/HoverNote.h"

#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"

#include <glm/geometric.hpp>

#include <algorithm>

static const ComponentClass<HoverNote> registration;

namespace {

constexpr double secondsAfterTap = 4.0;
constexpr double longestClick = 0.5; // of a finger

Ref<HoverNote> lastShown;

// How far a note moves in one direction to lie on the screen: beside what it explains if there is room.
float ShiftOntoScreen(float low, float high, float middleOfExplained, float screenLow, float screenHigh) {
    const auto fits = [&](float shift) { return low + shift >= screenLow && high + shift <= screenHigh; };
    const float toOtherSide = 2.0f * middleOfExplained - low - high;
    if (fits(0.0f))
        return 0.0f;
    if (fits(toOtherSide))
        return toOtherSide;
    return std::max(screenLow - low, std::min(0.0f, screenHigh - high));
}

} // namespace

void HoverNote::Describe(Description<HoverNote>& description) {
    description.Fields<&HoverNote::note>();
}

void HoverNote::OnCreated() {
    note->SetActive(false);
}

// A finger that drags the map or a list asks nothing of what it comes across.
void HoverNote::OnPointerEnter(const PointerEvent& event) {
    if (event.isTouch && event.HasMoved())
        return;
    Show();
    if (event.isTouch)
        reading = ReadWhileHeld();
}

void HoverNote::OnPointerExit(const PointerEvent& event) {
    reading.Stop();
    if (event.isTouch && note->IsActive())
        staying = HideLater();
    else if (!staying.IsRunning()) // it was asked for, and the map may move away under the pointer
        Hide();
}

void HoverNote::OnSelect() {
    Show();
}

void HoverNote::OnDeselect() {
    Hide();
}

void HoverNote::HideShown() {
    if (lastShown)
        lastShown->Hide();
}

void HoverNote::ShowForAWhile() {
    Show();
    staying = HideLater();
}

void HoverNote::Show() {
    HideShown();
    lastShown = this;
    SetShown(true);
}

void HoverNote::Hide() {
    staying.Stop();
    SetShown(false);
}

void HoverNote::SetShown(bool isShown) {
    note->SetActive(isShown);
    OnShown(isShown);
}

bool HoverNote::IsTouchedElsewhere() const {
    const SceneObject* touched = Pointer::Hovered();
    return Input::WasPressed(Control::TouchPress) && !(touched && touched->IsBelow(Object()));
}

// What it explains may lie in a list that scrolls, or on the map.
void HoverNote::OnLateFrame() {
    if (!note->IsActive())
        return;
    if (staying.IsRunning() ? IsTouchedElsewhere() : Pointer::IsSwiping()) // who drags didn't ask for it
        return Hide();
    RectTransform& place = RectTransform::Of(*note);
    const RectTransform& parent = *place.ParentRect();
    const glm::vec2 low = place.AreaInParent().low - shift;
    const glm::vec2 high = place.AreaInParent().high - shift;
    const glm::vec2 explained = parent.FromScreen(RectTransform::Of(Object()).WorldArea().Center());
    const glm::vec2 screenLow = parent.FromScreen({0.0f, 0.0f});
    const glm::vec2 screenHigh = parent.FromScreen(Screen::Size());
    const glm::vec2 wanted(ShiftOntoScreen(low.x, high.x, explained.x, screenLow.x, screenHigh.x),
                           ShiftOntoScreen(low.y, high.y, explained.y, screenLow.y, screenHigh.y));
    if (glm::distance(wanted, shift) < 0.5f) // unseen, and the layout would never rest
        return;
    place.SetAnchoredPosition(place.AnchoredPosition() + wanted - shift);
    shift = wanted;
}

Sequence HoverNote::HideLater() {
    co_await Seconds(secondsAfterTap);
    SetShown(false);
}

Sequence HoverNote::ReadWhileHeld() {
    co_await RealSeconds(longestClick);
    if (note->IsActive())
        Pointer::GiveUpClick();
}
