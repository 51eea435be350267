#pragma once

#include "platform/scene/Task.h"

#include <functional>
#include <string>

// What is done around a change of scene. GameManager knows when, and start-up how: it knows all parts of the
// game, which themselves ask GameManager. It fills these in before the game begins.
struct SceneSteps {
    static SceneSteps& Instance() {
        static SceneSteps steps;
        return steps;
    }

    std::function<void()> begin; // once, with the game
    // Covers the old scene, and answers how long it is still seen.
    std::function<Milliseconds()> leave;
    // The new one stands. False when there is no story to play, and the player was told.
    std::function<Task<bool>(std::string sceneName)> start;
    std::function<void()> uncover;
    std::function<void()> stay; // there is no other scene, so the old one goes on
};
