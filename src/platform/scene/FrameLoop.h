#pragma once

#include <functional>

// The parts of a frame, in the order in which they run.
enum class FramePhase {
    Devices,    // window and device events fire input actions
    Pointer,    // pointer and interface events: before the every-frame callbacks, map picking relies on it
    FixedSteps, // as many as game time asks for
    FirstFrames,
    Frames,
    Completions,
    Sequences,
    Tweens,
    LateFrames,
    Cameras, // the live camera is placed, then the camera-updated event
    Layout,
    Draw,
    EndOfFrame,
    CleanUp, // destroyed objects are freed, scenes exchanged
    Count
};

// Runs the frame. The parts of the platform hang themselves into it with a FrameStep; those of one phase run
// in the order of their names.
class FrameLoop {
public:
    static void Step();

    // Ends the program as soon as it may end, and at the latest after ten seconds. Quit callbacks run first.
    static void Quit();
    static bool IsQuitting();
    static std::function<bool()> mayEnd; // the game's answer

    static void NotifyPause(bool isPaused);
    static void NotifyFocus(bool hasFocus);

    // Runs the quit callbacks and frees everything, in the order that destructors rely on.
    static void ShutDown();
};

// A step that a part of the platform adds to every frame: `static const FrameStep tweens(FramePhase::Tweens,
// "tweens", &Tweens::Advance);`
class FrameStep {
public:
    FrameStep(FramePhase phase, const char* name, void (*run)());
};
