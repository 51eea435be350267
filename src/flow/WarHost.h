#pragma once

#include "platform/scene/Ref.h"

#include <functional>

class OperationData;
class WarFragmentData;

// All that the rest of the game asks of the war, which stands above it. war/WarAnswers.cpp fills it in, also
// for stories without a war.
struct WarHost {
    static WarHost& Instance() {
        static WarHost host;
        return host;
    }

    // --- the story

    std::function<void(const Ref<WarFragmentData>&)> playPhase;
    // The story has overtaken an operation of which no phase is played.
    std::function<void(const Ref<OperationData>&)> endBetweenPhases;
    // What the story told in the middle of a phase is over.
    std::function<void()> goOn;
    // A turn of the story begins: whoever was in training joins the army.
    std::function<void()> trainUnits;

    // --- the screen

    std::function<bool()> isFighting; // whoever is stopped now begins the phase anew
    std::function<bool()> isDeploying;
    std::function<bool()> isEnemysTurn;
    // The card of the picked unit stands where the player's profile opens.
    std::function<void(bool isShown)> showUnitCard;
};
