#pragma once

#include <vector>

class Component;

// The components that are called every frame, in the order of their creation.
class ComponentCallbacks {
public:
    static void RunFixedSteps();
    static void RunFirstFrames();
    static void RunFrames();
    static void RunLateFrames();
    static void NotifyPause(bool isPaused);
    static void NotifyFocus(bool hasFocus);
    static void NotifyQuit();

    // Each of these ends with the error on the console, should the callback throw.
    static void CallCreated(Component& component);
    static void CallSwitchedOn(Component& component);
    static void CallSwitchedOff(Component& component);
    static void CallDestroyed(Component& component);

    // Forgets destroyed components; their memory is freed right after.
    static void DropDestroyed();

private:
    template <typename Call, typename StillHas>
    static void RunAll(std::vector<Component*>& components, Call call, StillHas stillHas);
};
