#pragma once

#include "platform/scene/Ref.h"

class OperationData;
class WarFragmentData;

// What the story and its panels ask of the war. The war stands above them, so the answers stand there, in
// war/WarRequests.cpp.
class WarRequests {
public:
    // --- the story

    // Only a scene with a war has phases. All else may be asked of every scene.
    static void PlayPhase(const Ref<WarFragmentData>& phase);
    // The story has overtaken an operation of which no phase is played.
    static void EndBetweenPhases(const Ref<OperationData>& operation);
    // What the story told in the middle of a phase is over.
    static void GoOn();
    // A turn of the story begins: whoever was in training joins the army.
    static void TrainUnits();

    // --- the screen

    static bool IsFighting(); // whoever is stopped now begins the phase anew
    static bool IsDeploying();
    static bool IsEnemysTurn();
    // The card of the picked unit stands where the player's profile opens.
    static void ShowUnitCard(bool isShown);
};
