#pragma once

#include "saves/WarKinds.h"
#include "saves/WarSaveData.h"
#include "war/NamedAsset.h"

#include <string>

class WarTile;

// Something that the story asks for in an operation. Files lie in labels/war; scripts and saves speak of it
// by the file's name.
class WarObjectiveData : public NamedAsset<WarObjectiveData> {
public:
    enum class WarObjectiveCompletionLogic { PlayerCaptureTile = 0 };

    static void Describe(Description<WarObjectiveData>& description);

    Ref<WarTile> GetTile() const; // of the current operation, or none
    WarSaveData::WarObjectiveSaveData GetObjectiveSaveData() const { return {AssetName(), state}; }

    std::string objectiveName;
    std::string objectiveDescription;
    WarObjectiveCompletionLogic objectiveCompletionLogic = WarObjectiveCompletionLogic::PlayerCaptureTile;
    std::string tileName;
    std::string onStart; // instructions
    std::string onComplete;
    WarObjectiveState state = WarObjectiveState::Inactive;
};
