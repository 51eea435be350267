#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/Sequence.h"

class WarFragmentData;
class WarRun;

// Turns the screen to the war map and makes a phase of an operation ready to be played.
class WarFragmentSetup {
public:
    // The operation must be on the map of the scene, and the fragment one of its phases; otherwise this is
    // told and nothing changes.
    static bool CanBegin(const WarFragmentData& fragment);
    static Sequence Begin(WarRun& run, Ref<WarFragmentData> fragment);
};
