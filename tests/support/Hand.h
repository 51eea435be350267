#pragma once

#include "platform/input/Control.h"
#include "platform/scene/Ref.h"
#include "support/ScreenReader.h"

#include <glm/vec2.hpp>

#include <deque>
#include <random>

// How a person's hand differs from a machine's: it takes its time, never lies quite still, and a finger
// doesn't meet the very middle.
//
// No two presses are alike, but those of a run are the same in the next one: a failure comes again.
class Hand {
public:
    struct Press {
        double seconds;  // that it lasts
        glm::vec2 drift; // of the mouse or finger meanwhile, in pixels
    };
    Press NextPress(Control control);
    // Where a finger lands that means it.
    glm::vec2 Aim(const ScreenReader::Place& place);

    // Of the mouse: anywhere on the screen.
    glm::vec2 PlaceWhileReading();

    // To be called after each frame. The sticks of a gamepad tremble also where nobody touches them.
    static void TrembleOnSticks();
    // Throws where two things take turns under a pointer that lies still.
    void WatchPointer();

private:
    float Between(float least, float most);

    std::minstd_rand sequence;          // the same in every run
    std::deque<Ref<SceneObject>> under; // the pointer, in the latest frames without a movement
};
