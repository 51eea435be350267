#include "platform/ui/Selectable.h"

#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

std::vector<Selectable*> switchedOn;
bool mustShowStates = false;
bool wasSelectionShown = false;

// How far apart two stretches of a line are; 0 where they touch or overlap.
float Gap(float lowA, float highA, float lowB, float highB) {
    return std::max({lowB - highA, lowA - highB, 0.0f});
}

// The smaller, the better a place to go to that way; infinite for what doesn't lie there.
float Distance(const Rectangle& from, const Rectangle& to, Direction direction) {
    const bool isSideways = direction == Direction::Left || direction == Direction::Right;
    const bool isForward = direction == Direction::Right || direction == Direction::Up;
    const int along = isSideways ? 0 : 1;
    const int across = 1 - along;
    const float way =
        isForward ? to.Center()[along] - from.Center()[along] : from.Center()[along] - to.Center()[along];
    const float overlap = isForward ? from.high[along] - to.low[along] : to.high[along] - from.low[along];
    const float smaller = std::min(from.high[along] - from.low[along], to.high[along] - to.low[along]);
    // Neighbours may overlap a little, but not lie beside each other.
    if (way <= 0.0f || overlap > smaller * 0.5f)
        return std::numeric_limits<float>::infinity();
    const float aside = Gap(from.low[across], from.high[across], to.low[across], to.high[across]);
    // Of two that are equally near, the right or upper one: there stands the button that goes on.
    const float offCenter = std::abs(to.Center()[across] - from.Center()[across] - 1.0f);
    return std::max(-overlap, 0.0f) + aside * 2.0f + offCenter * 0.1f;
}

// What is scrolled away counts as if it lay at the edge of its view, behind all that is seen there.
float DistanceInViews(const Selectable& from, const Selectable& to, Direction direction) {
    const Rectangle start = RectTransform::Of(from.Object()).WorldArea();
    const Rectangle area = RectTransform::Of(to.Object()).WorldArea();
    const ScrollView* view = to.Object().GetInParents<ScrollView>();
    if (!view || view->Shows(to.Object()) || from.Object().IsBelow(view->Object()))
        return Distance(start, area, direction);
    const Rectangle seen = view->Viewport().WorldArea();
    const glm::vec2 half = 0.5f * glm::vec2(area.Width(), area.Height());
    const glm::vec2 edge =
        glm::clamp(area.Center(), seen.low + half, glm::max(seen.high - half, seen.low + half));
    return Distance(start, {edge - half, edge + half}, direction) + half.y +
           glm::distance(area.Center(), edge) * 0.1f;
}

} // namespace

static const FrameStep step(FramePhase::Pointer, "states of controls", &Selectable::ShowAllStates);

void Selectable::Describe(Description<Selectable>& description) {
    using Self = Selectable;
    description.Field("interactable", &Self::isInteractable)
        .Field("readable", &Self::isReadable)
        .Fields<&Self::navigation, &Self::left, &Self::up, &Self::right, &Self::down, &Self::target,
                &Self::normal, &Self::highlighted, &Self::pressed, &Self::selected, &Self::disabled,
                &Self::fade>()
        .Operations<&Self::Select, &Self::SetInteractable>();
}

// --- whether it answers

void Selectable::SetInteractable(bool value) {
    if (isInteractable == value)
        return;
    isInteractable = value;
    LoseSelectionIfUseless();
    ShowState();
}

bool Selectable::CanInteract() const {
    return IsOn() && isInteractable && CanvasGroup::IsInteractableAt(Object());
}

bool Selectable::CanBeReached() const {
    return IsOn() && (isInteractable || isReadable) && CanvasGroup::IsInteractableAt(Object());
}

void Selectable::LoseSelectionIfUseless() {
    if (!IsSelected() || CanBeReached())
        return;
    Selection::Clear();
}

void Selectable::RefreshAll() {
    mustShowStates = true;
    SceneObject* current = Selection::Current();
    if (auto* control = current ? current->Get<Selectable>() : nullptr)
        control->LoseSelectionIfUseless();
}

void Selectable::ShowAllStates() {
    if (!mustShowStates && wasSelectionShown == Selection::IsShown())
        return;
    mustShowStates = false;
    wasSelectionShown = Selection::IsShown();
    for (Selectable* control : switchedOn)
        control->ShowState();
}

const std::vector<Selectable*>& Selectable::All() {
    return switchedOn;
}

// --- selection and navigation

void Selectable::Select() {
    Selection::Select(&Object());
}

bool Selectable::IsSelected() const {
    return Selection::Current() == &Object();
}

void Selectable::SetNeighbour(Direction direction, Ref<Selectable> neighbour) {
    Ref<Selectable>* const neighbours[] = {&left, &up, &right, &down};
    *neighbours[static_cast<int>(direction)] = std::move(neighbour);
}

Selectable* Selectable::Named(Direction direction) const {
    const Ref<Selectable>* const neighbours[] = {&left, &up, &right, &down};
    return neighbours[static_cast<int>(direction)]->Get();
}

Selectable* Selectable::Neighbour(Direction direction) const {
    if (navigation == NavigationMode::None)
        return nullptr;
    // Those that can't be used are passed over, once around at the most.
    Selectable* next = Named(direction);
    for (std::size_t passed = 0; next && next != this && passed <= switchedOn.size(); ++passed) {
        if (next->CanBeReached())
            return next;
        next = next->Named(direction);
    }
    return navigation == NavigationMode::Automatic && !Named(direction) ? NearestTowards(direction) : nullptr;
}

Selectable* Selectable::NearestTowards(Direction direction) const {
    Selectable* nearest = nullptr;
    float shortest = std::numeric_limits<float>::infinity();
    for (Selectable* candidate : switchedOn) {
        // Arrows lead from key to key: what lies behind the keyboard is out of reach.
        const bool isBehindKeys = ScreenKeyboard::IsOpen() && !ScreenKeyboard::Has(candidate->Object());
        if (candidate == this || candidate->navigation == NavigationMode::None || isBehindKeys)
            continue;
        const float distance = DistanceInViews(*this, *candidate, direction);
        if (distance < shortest && candidate->CanBeReached()) {
            shortest = distance;
            nearest = candidate;
        }
    }
    return nearest;
}

// --- what is shown

Selectable::State Selectable::GetState() const {
    if (!CanInteract())
        return State::Disabled;
    if (isPressed)
        return State::Pressed;
    if (IsSelected() && Selection::IsShown())
        return State::Selected;
    return isHovered ? State::Highlighted : State::Normal;
}

const Color& Selectable::ColorOf(State state) const {
    const Color* const colors[] = {&normal, &highlighted, &pressed, &selected, &disabled};
    return *colors[static_cast<int>(state)];
}

// What has just come is seen as it is: nobody knows it otherwise.
void Selectable::ShowState() {
    if (target && IsOn())
        target->SetTint(ColorOf(GetState()), shownSince == Time::Frame() ? 0.0f : fade);
}

// --- what happens to it

void Selectable::OnPointerEnter(const PointerEvent&) {
    isHovered = true;
    ShowState();
}

void Selectable::OnPointerExit(const PointerEvent&) {
    isHovered = false;
    ShowState();
}

void Selectable::OnPointerDown(const PointerEvent& event) {
    if (event.button != PointerButton::Left || !CanInteract())
        return;
    isPressed = true;
    if (navigation != NavigationMode::None)
        Select();
    ShowState();
}

void Selectable::OnPointerUp(const PointerEvent& event) {
    if (event.button != PointerButton::Left)
        return;
    isPressed = false;
    ShowState();
}

void Selectable::OnSelect() {
    ShowState();
}

void Selectable::OnDeselect() {
    ShowState();
}

void Selectable::OnCreated() {
    if (!target)
        target = Object().Get<Graphic>();
}

void Selectable::OnSwitchedOn() {
    switchedOn.push_back(this);
    shownSince = Time::Frame();
    ShowState();
}

void Selectable::OnSwitchedOff() {
    std::erase(switchedOn, this);
    isHovered = false;
    isPressed = false;
    if (IsSelected())
        Selection::Clear();
}
