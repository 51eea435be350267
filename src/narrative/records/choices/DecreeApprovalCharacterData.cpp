#include "narrative/records/choices/DecreeApprovalCharacterData.h"

const FieldTable DecreeApprovalCharacterProperties::table = {
    Text<&DecreeApprovalCharacterProperties::condition>("Condition", Means::Condition),
    Text<&DecreeApprovalCharacterProperties::character>("Character", Means::Record("Character")),
    Text<&DecreeApprovalCharacterProperties::characterTitleOverride>("CharacterTitleOverride"),
};

const RecordKind DecreeApprovalCharacterData::kind = {
    "IsDecreeApprovalCharacter",
    New<DecreeApprovalCharacterData>,
    {Block<&DecreeApprovalCharacterData::decreeApprovalCharacterProperties>()}};
