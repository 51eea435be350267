#include "saves/Checkpoint.h"

#include "saves/StoryState.h"

void Checkpoint::Take(const SaveData& active) {
    taken = active;
    taken->variables = StoryState::CaptureVariables();
    taken->turnNo = StoryState::TurnNo();
}

SaveData Checkpoint::Restore(SaveData active) const {
    active.warSaveData = taken->warSaveData;
    active.variables = taken->variables;
    active.entityUpdates = taken->entityUpdates;
    active.turnNo = taken->turnNo;
    active.saveFileName = taken->saveFileName; // later saves carry it on
    return active;
}
