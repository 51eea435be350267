#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/Sequence.h"

class OperationData;
class WarFragmentData;
class WarRun;

// Gives a phase back to the story: its state is kept for the next one, or the operation ends with a report.
//
// All of it is saved before anything of it shows. Such a save names a phase that isn't done yet: whoever goes
// on from there gets its end, and doesn't fight it again.
class WarFragmentEnd {
public:
    static Sequence End(WarRun& run);
    // Where the player was stopped in it, else nothing.
    static Sequence Resume(WarRun& run);
    // The story has ended the operation while no phase is fought. One that never began ends without a report.
    static void EndBetweenPhases(const Ref<OperationData>& operation);

    // Nothing of the operation stays, neither on the map nor in the save.
    static void ClearOperation();

    // With this phase.
    static bool IsOver(const WarFragmentData& fragment, const OperationData& operation);
    static void RunResult(const OperationData& operation);
};
