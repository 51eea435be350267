#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class OperationData;
class StepData;
class StoryFragmentData;

// What a step of the story has for the player at this moment.
class StepOffer {
public:
    // Enabled and not done, in the step's order. Only fragments whose token stands on the map count. One that
    // the step lists, and a script has added, is offered once.
    static std::vector<Ref<StoryFragmentData>> Of(const StepData& step);
    // An operation of the war mode whose conditions say that it is over, while the step still offers a phase.
    static Ref<OperationData> FindOvertakenOperation(const StepData& step);
    // A fragment of any kind.
    static Ref<StoryFragmentData> Find(const std::string& nameInDatabase);
    static bool IsOnMap(const std::string& token);
};
