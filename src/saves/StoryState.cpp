#include "saves/StoryState.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/scripting/VariableText.h"
#include "platform/dialogue/DialogueState.h"

std::string StoryState::CaptureVariables() {
    return VariableText::Write(ArticyDataManager::GetIncludedVariableSetNames());
}

std::string StoryState::InitialVariables() {
    const DialogueValue live = DialogueState::ReadVariables();
    DialogueState::ReplaceVariables({});
    DialogueState::AddMissing();
    std::string initial = CaptureVariables();
    DialogueState::ReplaceVariables(live.AsTable());
    return initial;
}

void StoryState::Apply(const std::string& variables, std::vector<EntityUpdate>& entityUpdates) {
    if (!variables.empty()) {
        const DialogueTable table = VariableText::Read(variables);
        DialogueState::ResetKeepingDatabases();
        DialogueState::ReplaceVariables(table);
        DialogueState::AddMissing();
    }
    for (EntityUpdate& update : entityUpdates) {
        if (update.fieldValue == "empty")
            update.fieldValue.clear();
        DialogueState::WriteField(update.nameInDatabase, update.fieldName, update.fieldValue);
    }
}
