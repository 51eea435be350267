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
    using Self = WarObjectiveData;
    description.Fields<&Self::objectiveName, &Self::objectiveDescription, &Self::objectiveCompletionLogic,
                       &Self::tileName, &Self::onStart, &Self::onComplete>();
}

Ref<WarTile> WarObjectiveData::GetTile() const {
    const Ref<WarTileManager> map = Managers::Instance()->WarTileManager();
    return map ? map->GetEnabledTileByName(tileName) : nullptr;
}
