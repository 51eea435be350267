#pragma once

#include <functional>
#include <string>

// Leads through the phases of an operation without a screen, as fast as it can: whoever makes one has frames
// pass, and says how long each is.
class WarGame {
public:
    explicit WarGame(std::function<void()> step) : step(std::move(step)) {}

    void Begin(const std::string& fragment); // until it is ready to be played
    static void Deploy();                    // units hold the front, ships lie before it
    void EndTurn();                          // until the player can act again
    void EndPhase();                         // presses the button

    // Throws where it waits in vain.
    void StepUntil(const std::function<bool()>& condition);

    // The story as it was before any war; dice and player begin anew.
    static void Forget(unsigned seed);

private:
    std::function<void()> step;
};
