#include "narrative/records/flow/ConditionalAchievementData.h"

const FieldTable ConditionalAchievementProperties::table = {
    Required(Text<&ConditionalAchievementProperties::condition>("Condition", Means::Condition)),
};

const RecordKind ConditionalAchievementData::kind = {
    "IsConditionalAchievement",
    New<ConditionalAchievementData>,
    {Block<&ConditionalAchievementData::conditionalAchievementProperties>()},
    Means::File("../labels/achievements/*.xml")};
