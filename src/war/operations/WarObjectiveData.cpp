#include "war/operations/WarObjectiveData.h"

#include "narrative/StoryFiles.h"
#include "util/Managers.h"
#include "war/WarNames.h"
#include "war/tiles/WarTileManager.h"

static const StoryFiles files("labels/war", &StoryFiles::Read<WarObjectiveData>,
                              {{"tileName", WarNames::Tile},
                               {"onStart", Means::Instruction},
                               {"onComplete", Means::Instruction}});

void WarObjectiveData::Describe(Description<WarObjectiveData>& description) {
    description.Field("objectiveName", &WarObjectiveData::objectiveName)
        .Field("objectiveDescription", &WarObjectiveData::objectiveDescription)
        .Field("objectiveCompletionLogic", &WarObjectiveData::objectiveCompletionLogic)
        .Field("tileName", &WarObjectiveData::tileName)
        .Field("onStart", &WarObjectiveData::onStart)
        .Field("onComplete", &WarObjectiveData::onComplete);
}

Ref<WarTile> WarObjectiveData::GetTile() const {
    const Ref<WarTileManager> map = Managers::Instance()->WarTileManager();
    return map ? map->GetEnabledTileByName(tileName) : nullptr;
}
