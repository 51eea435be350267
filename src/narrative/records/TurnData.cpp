#include "narrative/records/TurnData.h"

#include "narrative/scripting/ArticyLuaHelper.h"

const FieldTable TurnProperties::table = {
    WholeNumber<&TurnProperties::turnNo>("TurnNo"),
    Text<&TurnProperties::transitionTitle>("TransitionTitle"),
    Picture<&TurnProperties::transitionImage>("TransitionImageName", "Prologue"),
    Text<&TurnProperties::condition>("Condition"),
    TextList<&TurnProperties::steps>("Step", 25),
    Text<&TurnProperties::onTurnStartInstruction>("OnTurnStartInstruction"),
    Text<&TurnProperties::assignedStoryPack>("AssignedStoryPack"),
};

const RecordKind TurnData::kind = {"IsTurn", New<TurnData>, {Block<&TurnData::turnProperties>()}};

bool TurnData::IsEnabled() const {
    return ArticyLuaHelper::IsTrue(turnProperties.condition);
}
