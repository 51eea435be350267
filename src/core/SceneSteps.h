#pragma once

#include "platform/scene/Task.h"

#include <string>

// What is done around a change of scene. GameManager knows when; how is told in startup/SceneSteps.cpp, which
// knows all parts of the game. They themselves ask GameManager, and so it knows none of them.
class SceneSteps {
public:
    static void Begin(); // once, with the game
    // Covers the old scene, and answers how long it is still seen.
    static Milliseconds Leave();
    // The new one stands. False when there is no story to play, and the player was told.
    static Task<bool> Start(std::string sceneName);
    static void Uncover();
    static void Stay(); // there is no other scene, so the old one goes on
};
