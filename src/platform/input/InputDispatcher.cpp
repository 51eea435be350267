#include "platform/input/InputDispatcher.h"

#include "platform/input/InputActionSet.h"

#include <algorithm>
#include <utility>

std::vector<InputActionSet*>& InputDispatcher::Sets() {
    static std::vector<InputActionSet*> sets;
    return sets;
}

void InputDispatcher::Add(InputActionSet* set) {
    Sets().push_back(set);
}

void InputDispatcher::Remove(InputActionSet* set) {
    std::erase(Sets(), set);
}

// All actions are asked first and told afterwards: a listener that enables another set doesn't hand it the
// press that it is just dealing with.
template <typename Ask>
static void ForEachEnabledAction(const std::vector<InputActionSet*>& sets, Ask ask) {
    for (InputActionSet* set : sets)
        for (const auto& map : set->Maps())
            if (map->IsEnabled())
                for (const auto& action : map->Actions())
                    ask(set, *action);
}

// Few frames have an action that waits for its button to have been held long enough: only they ask them all.
static bool isAnyHolding = false;

void InputDispatcher::Hear(Control changed, double time) {
    std::vector<Report> reports;
    ForEachEnabledAction(Sets(), [&](InputActionSet* set, InputAction& action) {
        Collect(reports, set, action, action.Hear(changed, time, set->BindingMask()));
        isAnyHolding |= action.isHolding;
    });
    Tell(reports);
}

void InputDispatcher::Advance(double now) {
    if (!std::exchange(isAnyHolding, false))
        return;
    std::vector<Report> reports;
    ForEachEnabledAction(Sets(), [&](InputActionSet* set, InputAction& action) {
        Collect(reports, set, action, action.Advance(now));
        isAnyHolding |= action.isHolding;
    });
    Tell(reports);
}

void InputDispatcher::Cancel(InputAction& action) {
    Raise(action.canceled, action);
}

void InputDispatcher::Collect(std::vector<Report>& reports, InputActionSet* set, InputAction& action,
                              int moments) {
    if (moments & InputAction::IsStarted)
        reports.push_back({set, &action, &action.started});
    if (moments & InputAction::IsPerformed)
        reports.push_back({set, &action, &action.performed});
    if (moments & InputAction::IsCanceled)
        reports.push_back({set, &action, &action.canceled});
}

void InputDispatcher::Tell(std::vector<Report>& reports) {
    std::stable_sort(reports.begin(), reports.end(), [](const Report& left, const Report& right) {
        return left.signal->order < right.signal->order;
    });
    for (const Report& report : reports) {
        const bool isThere = std::find(Sets().begin(), Sets().end(), report.set) != Sets().end();
        if (isThere && report.action->IsEnabled())
            Raise(*report.signal, *report.action);
    }
}

void InputDispatcher::Raise(InputSignal& signal, const InputAction& action) {
    signal.event.RaiseGuarded("a listener of the action " + action.Name(), action);
}
