#include "ui/framework/focus/NavigationHelper.h"

#include "core/GameManager.h"
#include "platform/input/Input.h"
#include "platform/scene/Console.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Scrollbar.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/focus/FirstSelectable.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/focus/GamepadScrollable.h"
#include "ui/framework/focus/NotNavigatable.h"
#include "ui/framework/panels/Panels.h"

#include <algorithm>
#include <tuple>

namespace {

bool IsRestingTab(const FirstSelectable& entry) {
    const Ref<Toggle> toggle = RefCast<Toggle>(entry.GetSelectable());
    return toggle && toggle->Group() && !toggle->Value();
}

// A list that was scrolled by mouse or finger stays there: its first entry would bring it back to the top.
Ref<FirstSelectable> NearestInView(const Ref<FirstSelectable>& first,
                                   const std::vector<Ref<FirstSelectable>>& all) {
    const ScrollView* view = first->GetSelectable()->Object().GetInParents<ScrollView>();
    if (!view || view->Shows(first->GetSelectable()->Object()))
        return first;
    const auto nearest = std::ranges::find_if(all, [&](const Ref<FirstSelectable>& entry) {
        return entry && entry->IsCandidate() && entry->GetPriority() == first->GetPriority() &&
               entry->Object().IsBelow(view->Object()) && view->Shows(entry->GetSelectable()->Object());
    });
    return nearest == all.end() ? first : *nearest;
}

void SelectFirstOf(Component& owner, SceneObject& object) {
    const std::vector<FirstSelectable*> below = object.GetInChildren<FirstSelectable>();
    NavigationHelper::SelectFirstSelected(owner, {below.begin(), below.end()}, &object);
}

} // namespace

Sequence NavigationHelper::SelectFirstSelected(Component&, std::vector<Ref<FirstSelectable>> firstSelectables,
                                               Ref<SceneObject> origin) {
    co_await NextFrame();
    const Ref<FirstSelectable> first = GetFirstSelectable(firstSelectables, origin);
    if (!first)
        co_return;
    SceneObject& chosen = NearestInView(first, firstSelectables)->GetSelectable()->Object();
    if (ScrollView* view = chosen.GetInParents<ScrollView>())
        view->StayFor(chosen);
    Selection::Select(&chosen);
}

Ref<FirstSelectable>
NavigationHelper::GetFirstSelectable(const std::vector<Ref<FirstSelectable>>& firstSelectables,
                                     const Ref<SceneObject>& origin) {
    Ref<FirstSelectable> best;
    for (const Ref<FirstSelectable>& candidate : firstSelectables) {
        if (!candidate || !candidate->IsCandidate())
            continue;
        const auto rank = [](const FirstSelectable& entry) {
            return std::tuple(entry.GetPriority(), IsRestingTab(entry), entry.GetSiblingIndex());
        };
        if (!best || rank(*candidate) < rank(*best))
            best = candidate;
    }
    if (!best)
        Console::Warning("There are no first selectables provided." +
                         (origin ? " (" + origin->Path() + ")" : ""));
    return best;
}

void NavigationHelper::SetNavigationModeForPanel(bool isOn, const std::vector<Selectable*>& selectables) {
    for (Selectable* control : selectables) {
        const SceneObject& object = control->Object();
        if (object.Get<Scrollbar>() || object.Get<InputField>() || object.Get<NotNavigatable>())
            continue;
        control->SetNavigation(isOn ? Selectable::NavigationMode::Automatic
                                    : Selectable::NavigationMode::None);
    }
}

void NavigationHelper::SetScrollingForActiveScrollRect(
    const std::vector<GamepadScrollable*>& gamepadScrollables) {
    std::vector<GamepadScrollable*> candidates;
    for (GamepadScrollable* scrollable : gamepadScrollables) {
        scrollable->SetIsScrollingEnabled(false);
        if (scrollable->IsCandidate())
            candidates.push_back(scrollable);
    }
    if (candidates.empty())
        return;
    const auto highest =
        std::max_element(candidates.begin(), candidates.end(),
                         [](const auto* a, const auto* b) { return a->GetPriority() < b->GetPriority(); });
    GamepadScrollable* chosen = (*highest)->GetPriority() == 0 ? candidates.front() : *highest;
    chosen->SetIsScrollingEnabled(true);
}

void NavigationHelper::SelectFirstBelow(Component& owner, SceneObject& object) {
    if (GameManager::IsCurrentInputGamepad()) // looking through a page with hundreds of rows takes its time
        SelectFirstOf(owner, object);
}

void NavigationHelper::SelectFirstAnswer(Component& owner, FocusablePanelComponent& panel) {
    panel.ForgetSelected();
    const bool isKeyboardFree = Input::LastUsed() == DeviceKind::Keyboard &&
                                !Panels::Instance()->IsAnyInputFieldEnabled() &&
                                !Panels::Instance()->IsCovered(panel);
    if (GameManager::IsCurrentInputGamepad() ? panel.IsInFocus() : isKeyboardFree)
        SelectFirstOf(owner, panel.Object());
}

void NavigationHelper::SetNavigationBelow(bool isOn, const SceneObject& object) {
    SetNavigationModeForPanel(isOn, object.GetInChildren<Selectable>());
}
