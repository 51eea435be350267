#include "narrative/records/flow/TurnData.h"

#include "narrative/scripting/ArticyLuaHelper.h"
#include "util/Log.h"

#include <set>

const FieldTable TurnProperties::table = {
    WholeNumber<&TurnProperties::turnNo>("TurnNo"),
    Text<&TurnProperties::transitionTitle>("TransitionTitle"),
    Picture<&TurnProperties::transitionImage>("TransitionImageName", "Prologue"),
    Text<&TurnProperties::condition>("Condition", Means::Condition),
    TextList<&TurnProperties::steps>("Step", 25, Means::Record("Step")),
    Text<&TurnProperties::onTurnStartInstruction>("OnTurnStartInstruction", Means::Instruction),
    Text<&TurnProperties::assignedStoryPack>("AssignedStoryPack", Means::Record("StoryPack")),
};

const RecordKind TurnData::kind = {"IsTurn", New<TurnData>, {Block<&TurnData::turnProperties>()}};

bool TurnData::IsEnabled() const {
    return ArticyLuaHelper::IsTrue(turnProperties.condition);
}

void TurnData::OnRead() {
    const std::vector<std::string>& steps = turnProperties.steps;
    if (std::set<std::string>(steps.begin(), steps.end()).size() != steps.size())
        Log::Error("Steps in turn " + std::to_string(turnProperties.turnNo) + " are not unique!");
}
