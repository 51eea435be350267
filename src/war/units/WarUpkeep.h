#pragma once

#include "platform/scene/Sequence.h"

class WarRun;

// What happens to every unit once a turn: healing, the fire of batteries, and the end of what lasts a turn
// only.
class WarUpkeep {
public:
    static Sequence EvaluateAllTokens(WarRun& run);
};
