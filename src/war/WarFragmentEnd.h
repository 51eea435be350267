#pragma once

#include "platform/scene/Sequence.h"

class WarRun;

// Gives a phase back to the story: its state is kept for the next one, or the operation ends with a report.
class WarFragmentEnd {
public:
    static Sequence End(WarRun& run);
};
