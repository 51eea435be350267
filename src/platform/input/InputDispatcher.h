#pragma once

#include "platform/input/Control.h"
#include "platform/input/InputAction.h"

#include <vector>

class InputActionSet;

// Tells every instance of every action set what the devices do.
class InputDispatcher {
public:
    static void Add(InputActionSet* set);
    static void Remove(InputActionSet* set);

    // A control has another value.
    static void Hear(Control changed, double time);
    // Holds perform when their time is over, not when something moves.
    static void Advance(double now);
    static void Cancel(InputAction& action);

private:
    // Something to be told to an action's listeners.
    struct Report {
        InputActionSet* set;
        InputAction* action;
        InputSignal* signal;
    };
    static std::vector<InputActionSet*>& Sets();
    static void Collect(std::vector<Report>& reports, InputActionSet* set, InputAction& action, int moments);
    static void Tell(std::vector<Report>& reports);
    static void Raise(InputSignal& signal, const InputAction& action);
};
