#include "narrative/records/choices/DecreeData.h"

#include "narrative/StoryHost.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "util/Log.h"

#include <algorithm>

static void NoneUnlessAllHaveMessages(PairColumns& columns, const std::string& actor) {
    if (columns[0].size() == columns[1].size())
        return;
    Log::Error("ErrorValidationData count mismatch for " + actor);
    columns[0].clear();
}

const FieldTable DecreeProperties::table = {
    Text<&DecreeProperties::isEnabled>("IsEnabled", Means::Condition),
    WholeNumber<&DecreeProperties::hiddenUntilTurnNo>("HiddenUntilTurnNo"),
    WholeNumber<&DecreeProperties::hiddenUntilStepNo>("HiddenUntilStepNo"),
    Text<&DecreeProperties::title>("Title"),
    Text<&DecreeProperties::description>("Description"),
    Text<&DecreeProperties::onDecreeEnact>("OnDecreeEnact", Means::Instruction),
    Text<&DecreeProperties::costText>("CostText"),
    Bool<&DecreeProperties::isEnacted>("IsEnacted"),
    Bool<&DecreeProperties::isNotificationActive>("IsNotificationActive"),
    Enumeration<&DecreeProperties::decreeCategory>("DecreeCategory"),
    Pairs<&DecreeProperties::errorValidationDatas>(
        5,
        {Text<&ErrorValidationData::errorCondition>("ErrorCondition", Means::Condition),
         Text<&ErrorValidationData::errorMessage>("ErrorMessage")},
        NoneUnlessAllHaveMessages),
    TextList<&DecreeProperties::decreeApprovals>("DecreeApproval", 18, Means::Record("DecreeApproval")),
    Text<&DecreeProperties::assignedDecreePanel>("AssignedDecreePanel",
                                                 Means::Record("OneTimeDecreesPanel ReusableDecreesPanel")),
    Text<&DecreeProperties::decreeCounselCondition>("DecreeCounselCondition", Means::Condition),
    Text<&DecreeProperties::decreeCounselConversation>("DecreeCounselConversation",
                                                       Means::Record("Conversation")),
    Text<&DecreeProperties::decreeCounselConfirmationText>("DecreeCounselConfirmationText"),
};

const RecordKind DecreeData::kind = {
    "IsDecree",
    New<DecreeData>,
    {Block<&DecreeData::decreeProperties>(), Block<&DecreeData::appBundleProperties>()}};

bool DecreeData::IsEnabled() const {
    return IsEnabledInFlow() && ArticyLuaHelper::IsTrue(decreeProperties.isEnabled);
}

bool DecreeData::IsEnabledInFlow() const {
    const int hiddenTurn = decreeProperties.hiddenUntilTurnNo;
    const int hiddenStep = decreeProperties.hiddenUntilStepNo;
    if (hiddenTurn <= 0 || hiddenStep <= 0)
        return true;
    const int turn = StoryHost::Instance().currentTurnNo();
    return turn > hiddenTurn || (turn == hiddenTurn && StoryHost::Instance().currentStepNo() > hiddenStep);
}

bool DecreeData::IsValid() const {
    const auto& errors = decreeProperties.errorValidationDatas;
    return std::none_of(errors.begin(), errors.end(),
                        [](const auto& error) { return ArticyLuaHelper::IsTrue(error.errorCondition); });
}

bool DecreeData::Enact() {
    if (IsEnacted())
        return false;
    SetIsEnacted(true);
    ArticyLuaHelper::Run(decreeProperties.onDecreeEnact);
    return true;
}
