#include "saves/StoryState.h"

#include "core/GameManager.h"
#include "core/settings/BuildConfiguration.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryHost.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/scripting/VariableText.h"
#include "platform/device/Device.h"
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

void StoryState::NotePlace(SaveData& record) {
    const Ref<StoryPackData> story = ArticyDataManager::CurrentStoryPackData();
    record.currentStoryPack = GameManager::Instance()->IsInMainMenu() || !story ? "" : story->nameInDatabase;
    record.turnNo = TurnNo();
    record.sceneBuildIndex = BuildConfiguration::Instance()->GetCurrentSceneIndex();
    record.version = Device::ApplicationVersion();
    record.TakePresentTime();
}

int StoryState::TurnNo() {
    return GameManager::Instance()->IsInMainMenu() ? -1 : StoryHost::Instance().currentTurnNo();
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
