#include "platform/ui/ScrollView.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Scrollbar.h"
#include "platform/ui/Selection.h"

#include <algorithm>
#include <cmath>
#include <utility>

static const ComponentClass<ScrollView> registration;

namespace {

constexpr float slowingPerSecond = 0.05f; // what is left of the speed after a second
constexpr float returnSeconds = 0.08f;    // how quickly an elastic end pulls back

constexpr float roomAround = 56.0f; // of what is selected

constexpr float unseen = 0.01f; // less is rounding, which would push a list to and fro for ever

float Limited(float value, float low, float high) {
    return std::min(std::max(value, low), high);
}

} // namespace

void ScrollView::Describe(Description<ScrollView>& description) {
    using Self = ScrollView;
    description
        .Fields<&Self::content, &Self::viewport, &Self::verticalScrollbar, &Self::horizontalScrollbar,
                &Self::movement>()
        .Field("vertical", &Self::isVertical)
        .Field("horizontal", &Self::isHorizontal)
        .Fields<&Self::fillsView, &Self::wheelStep>()
        .Operations<&Self::SetVerticalPosition>()
        .Events<&Self::onValueChanged>();
}

void ScrollView::OnCreated() {
    if (verticalScrollbar)
        verticalScrollbar->onValueChanged.Add(this, &ScrollView::SetVerticalPosition);
    if (horizontalScrollbar)
        horizontalScrollbar->onValueChanged.Add(this, &ScrollView::SetHorizontalPosition);
}

void ScrollView::OnSwitchedOff() {
    isDragging = false;
    StopMovement();
}

RectTransform& ScrollView::Rect() const {
    return RectTransform::Of(Object());
}

RectTransform& ScrollView::Viewport() const {
    return viewport ? *viewport : Rect();
}

Rectangle ScrollView::ContentArea() const {
    return content->AreaInParent();
}

Rectangle ScrollView::ViewArea() const {
    return Viewport().Area();
}

glm::vec2 ScrollView::NormalizedPosition() const {
    if (!content)
        return {0.0f, 1.0f};
    const Rectangle view = ViewArea();
    const Rectangle shown = ContentArea();
    const glm::vec2 hidden(shown.Width() - view.Width(), shown.Height() - view.Height());
    // What fits is at its start.
    return {hidden.x > unseen ? (view.low.x - shown.low.x) / hidden.x : 0.0f,
            hidden.y > unseen ? (view.low.y - shown.low.y) / hidden.y : 1.0f};
}

void ScrollView::SetNormalizedPosition(glm::vec2 position) {
    if (!content)
        return;
    const Rectangle view = ViewArea();
    const Rectangle shown = ContentArea();
    const glm::vec2 hidden =
        glm::max(glm::vec2(shown.Width() - view.Width(), shown.Height() - view.Height()), glm::vec2(0.0f));
    const glm::vec2 wanted = view.low - hidden * position;
    glm::vec2 by = wanted - shown.low;
    // What fits goes to its start: its list may have been longer, and scrolled.
    if (hidden.x <= unseen)
        by.x = WayBack().x;
    if (hidden.y <= unseen)
        by.y = WayBack().y;
    StopMovement();
    MoveContent(by);
    Follow();
}

void ScrollView::SetVerticalPosition(float position) {
    SetNormalizedPosition({HorizontalPosition(), position});
}

void ScrollView::SetHorizontalPosition(float position) {
    SetNormalizedPosition({position, VerticalPosition()});
}

void ScrollView::MoveContent(glm::vec2 by) {
    if (!isHorizontal)
        by.x = 0.0f;
    if (!isVertical)
        by.y = 0.0f;
    if (by != glm::vec2(0.0f))
        content->SetAnchoredPosition(content->AnchoredPosition() + by);
}

// What it takes to have no gap at either end.
glm::vec2 ScrollView::WayBack() const {
    const Rectangle view = ViewArea();
    const Rectangle shown = ContentArea();
    glm::vec2 back(0.0f);
    // Content that fits lies at the left and at the top.
    back.x = shown.Width() <= view.Width()
                 ? view.low.x - shown.low.x
                 : Limited(0.0f, view.high.x - shown.high.x, view.low.x - shown.low.x);
    back.y = shown.Height() <= view.Height()
                 ? view.high.y - shown.high.y
                 : Limited(0.0f, view.high.y - shown.high.y, view.low.y - shown.low.y);
    if (!isHorizontal)
        back.x = 0.0f;
    if (!isVertical)
        back.y = 0.0f;
    return back;
}

void ScrollView::ShowArea(const RectTransform& child, const Rectangle& area) {
    if (!content)
        return;
    const Rectangle view = ViewArea();
    const glm::vec2 low = Viewport().FromSpaceOf(child, area.low);
    const glm::vec2 high = Viewport().FromSpaceOf(child, area.high);
    // The left side and the top are seen in any case.
    glm::vec2 by(0.0f);
    if (high.x > view.high.x)
        by.x = view.high.x - high.x;
    if (low.x + by.x < view.low.x)
        by.x = view.low.x - low.x;
    if (low.y < view.low.y)
        by.y = view.low.y - low.y;
    if (high.y + by.y > view.high.y)
        by.y = view.high.y - high.y;
    StopMovement();
    MoveContent(by);
    if (movement != Movement::Unrestricted)
        MoveContent(WayBack());
    Follow();
}

bool ScrollView::TakesDrag(const PointerEvent& event) const {
    return event.IsSideways() ? isHorizontal : isVertical;
}

void ScrollView::OnDragBegin(const PointerEvent& event) {
    if (!content || event.button != PointerButton::Left)
        return;
    isDragging = true;
    StopMovement();
    dragFrom = Viewport().FromScreen(event.pressPosition);
    contentFrom = content->AnchoredPosition();
    lastPlace = contentFrom;
    OnDrag(event);
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!isDragging || !content)
        return;
    const glm::vec2 moved = Viewport().FromScreen(event.position) - dragFrom;
    MoveContent(contentFrom + moved - content->AnchoredPosition());
    if (movement == Movement::Clamped)
        MoveContent(WayBack());
    else if (movement == Movement::Elastic)
        MoveContent(WayBack() * 0.5f);
    Follow();
}

void ScrollView::OnDragEnd(const PointerEvent&) {
    isDragging = false;
}

bool ScrollView::Shows(SceneObject& object) const {
    return Viewport().WorldArea().Contains(RectTransform::Of(object).WorldArea().Center());
}

bool ScrollView::BringIntoView(SceneObject& selected) {
    if (!content || !selected.IsBelow(content->Object()))
        return false;
    const glm::vec2 before = content->AnchoredPosition();
    ShowSelected(selected);
    return glm::distance(content->AnchoredPosition(), before) > roomAround * 0.5f; // less hid nothing
}

// What is higher than the view can't show more than that.
bool ScrollView::ShowsWhole(SceneObject& object) const {
    const RectTransform& child = RectTransform::Of(object);
    const float low = Viewport().FromSpaceOf(child, child.Area().low).y;
    const float high = Viewport().FromSpaceOf(child, child.Area().high).y;
    const Rectangle view = ViewArea();
    const float seen = std::min(view.high.y, high) - std::max(view.low.y, low);
    return seen > std::min(view.Height(), high - low) - edgeOfWords;
}

bool ScrollView::ReadOn() {
    const float hidden = content ? ViewArea().low.y - ContentArea().low.y : 0.0f;
    if (hidden <= edgeOfWords)
        return false;
    const float height = ViewArea().Height();
    const float step = std::max(height - 2.0f * roomAround, height * 0.5f); // edges may be soft
    StopMovement();
    MoveContent({0.0f, hidden <= step + edgeOfWords ? hidden : step});
    Follow();
    return true;
}

bool ScrollView::StopUnderFinger() {
    constexpr float clearly = 60.0f; // per second: what has nearly come to rest can be aimed at
    const bool wasMoving = glm::length(velocity) > clearly;
    StopMovement();
    return wasMoving;
}

bool ScrollView::TakesScroll() const {
    return content && ((isVertical && ContentArea().Height() > ViewArea().Height() + edgeOfWords) ||
                       (isHorizontal && ContentArea().Width() > ViewArea().Width() + edgeOfWords));
}

void ScrollView::OnScroll(const PointerEvent& event) {
    if (!content)
        return;
    StopMovement();
    const glm::vec2 notches(isVertical ? event.scroll.x : event.scroll.x - event.scroll.y, event.scroll.y);
    MoveContent(-notches * wheelStep);
    if (movement != Movement::Unrestricted)
        MoveContent(WayBack());
    Follow();
}

void ScrollView::OnLateFrame() {
    if (!content)
        return;
    FillView();
    FollowSelection();
    const bool isMoving = isDragging || velocity != glm::vec2(0.0f);
    if (!layout.HasChanged() && !isMoving)
        return;
    const auto seconds = static_cast<float>(Time::DeltaSeconds());
    if (isDragging) {
        // Who holds it still before letting go leaves it there.
        const glm::vec2 place = content->AnchoredPosition();
        if (seconds > 0.0f)
            velocity = glm::mix(velocity, (place - std::exchange(lastPlace, place)) / seconds, 0.5f);
    } else {
        if (glm::length(velocity) > 5.0f) {
            MoveContent(velocity * seconds);
            velocity *= std::pow(slowingPerSecond, seconds);
        } else {
            StopMovement();
        }
        ReturnToEnd(seconds);
    }
    Follow();
}

void ScrollView::FillView() {
    const float height = Viewport().Height();
    if (fillsView && content->MinimumSize().y != height)
        content->SetMinimumSize({content->MinimumSize().x, height});
}

// Who moves through a list by keys sees where they are, and a little of what comes next.
void ScrollView::FollowSelection() {
    SceneObject* const selected = Selection::IsShown() ? Selection::Current() : nullptr;
    if (selected == lastSelected)
        return;
    lastSelected = selected;
    if (selected && selected->IsBelow(content->Object()))
        ShowSelected(*selected);
}

void ScrollView::ShowSelected(SceneObject& selected) {
    const RectTransform& child = RectTransform::Of(selected);
    Rectangle area = child.Area();
    const float room = std::clamp((Viewport().Height() - area.Height()) * 0.5f, 0.0f, roomAround);
    area.low.y -= room;
    area.high.y += room;
    ShowArea(child, area);
}

void ScrollView::ReturnToEnd(float seconds) {
    const glm::vec2 back = movement == Movement::Unrestricted ? glm::vec2(0.0f) : WayBack();
    if (glm::length(back) <= unseen)
        return;
    StopMovement();
    const bool isNearly = glm::length(back) < 0.5f;
    MoveContent(movement == Movement::Clamped || isNearly
                    ? back
                    : back * (1.0f - std::exp(-seconds / returnSeconds)));
}

void ScrollView::Follow() {
    const glm::vec2 position = NormalizedPosition();
    const glm::vec2 viewSize = Viewport().Size();
    const glm::vec2 contentSize = glm::max(content->Size(), glm::vec2(1.0f));
    if (position == shownPosition && contentSize == shownSize && viewSize == shownViewSize)
        return;
    const bool hasMoved = position != shownPosition;
    shownPosition = position;
    shownSize = contentSize;
    shownViewSize = viewSize;
    const glm::vec2 part = viewSize / contentSize;
    ShowOn(verticalScrollbar.Get(), position.y, part.y);
    ShowOn(horizontalScrollbar.Get(), position.x, part.x);
    if (hasMoved)
        onValueChanged.Raise(position);
}

void ScrollView::ShowOn(Scrollbar* bar, float position, float part) {
    if (!bar)
        return;
    bar->Object().SetActive(part < 0.9999f);
    bar->Show(position, part);
}
