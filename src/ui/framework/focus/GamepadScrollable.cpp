#include "ui/framework/focus/GamepadScrollable.h"

#include "core/GameManager.h"
#include "platform/input/Input.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Scrollbar.h"

#include <algorithm>

static const ComponentClass<GamepadScrollable> registration;

void GamepadScrollable::Describe(Description<GamepadScrollable>& description) {
    using Self = GamepadScrollable;
    description.Fields<&Self::scrollSpeed, &Self::scrollDeadzone, &Self::priority, &Self::checkForCanvasGroup,
                       &Self::canvasGroup, &Self::scrollRect, &Self::neighbour>();
}

Ref<ScrollView> GamepadScrollable::GetScrollRect() const {
    if (scrollRect)
        return scrollRect;
    ScrollView* beside = Object().Get<ScrollView>();
    if (!beside)
        Console::Error("Cant find scroll rect on object with name: " + Object().Name());
    return beside;
}

int GamepadScrollable::GetPriority() const {
    const Ref<ScrollView> view = GetScrollRect();
    const Scrollbar* scrollbar = view ? view->VerticalScrollbar() : nullptr;
    return !scrollbar || static_cast<const Component*>(scrollbar)->IsOn() ? priority : 0;
}

bool GamepadScrollable::IsCandidate() const {
    return Object().IsActiveInTree() && GetScrollRect() &&
           (!checkForCanvasGroup || !canvasGroup || canvasGroup->IsInteractable());
}

void GamepadScrollable::OnFrame() {
    if (GameManager::IsPaused() || !isScrollingEnabled || !Input::IsPresent(DeviceKind::Gamepad))
        return;
    for (const Ref<ScrollView>& view : {GetScrollRect(), neighbour})
        if (view && view->IsOn())
            Scroll(*view);
}

void GamepadScrollable::Scroll(ScrollView& view) const {
    const float stick = Input::RightStick().y;
    const float position = view.VerticalPosition();
    const auto step = static_cast<float>(scrollSpeed * Time::DeltaSeconds());
    if (stick >= scrollDeadzone && position <= 1.0f)
        view.SetVerticalPosition(std::min(position + step, 1.0f));
    else if (stick <= -scrollDeadzone && position >= 0.0f)
        view.SetVerticalPosition(std::max(position - step, 0.0f));
}
