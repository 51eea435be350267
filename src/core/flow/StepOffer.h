#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class StepData;
class StoryFragmentData;

// What a step of the story has for the player at this moment.
//
// Only fragments whose token stands on the map count. Looking may end an operation of the war mode that its
// conditions have overtaken.
struct StepOffer {
    static StepOffer Of(const StepData& step);

    // Nothing is left to play.
    bool IsDone() const { return enabledCount == 0 || doneCount >= enabledCount; }

    std::vector<Ref<StoryFragmentData>> fragments; // enabled and not done, in the step's order
    int enabledCount = 0;
    int doneCount = 0;
};
