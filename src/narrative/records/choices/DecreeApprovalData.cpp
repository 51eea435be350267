#include "narrative/records/choices/DecreeApprovalData.h"

static void OneWithoutConditions(PairColumns& columns, const std::string&) {
    if (columns[0].empty())
        columns[0].emplace_back();
}

const FieldTable DecreeApprovalProperties::table = {
    Text<&DecreeApprovalProperties::decreeApprovalCharacter>("DecreeApprovalCharacter",
                                                             Means::Record("DecreeApprovalCharacter")),
    Pairs<&DecreeApprovalProperties::decreeApprovalConditions>(
        3,
        {Text<&DecreeApprovalCondition::condition>("Condition", Means::Condition),
         WholeNumber<&DecreeApprovalCondition::approval>("Approval")},
        OneWithoutConditions),
};

const RecordKind DecreeApprovalData::kind = {
    "IsDecreeApproval", New<DecreeApprovalData>, {Block<&DecreeApprovalData::decreeApprovalProperties>()}};
