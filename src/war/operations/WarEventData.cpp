#include "war/operations/WarEventData.h"

void WarFlowEvent::Describe(Description<WarFlowEvent>& description) {
    description.Field("phaseNo", &WarFlowEvent::phaseNo)
        .Field("turnNo", &WarFlowEvent::turnNo)
        .Field("storyFragmentNameInDatabase", &WarFlowEvent::storyFragmentNameInDatabase)
        .Field("isOneTimeEvent", &WarFlowEvent::isOneTimeEvent);
}

void TileAllegianceChangeEvent::Describe(Description<TileAllegianceChangeEvent>& description) {
    description.Field("tileName", &TileAllegianceChangeEvent::tileName)
        .Field("onAllegianceChangedTo", &TileAllegianceChangeEvent::onAllegianceChangedTo)
        .Field("storyFragmentNameInDatabase", &TileAllegianceChangeEvent::storyFragmentNameInDatabase)
        .Field("isOneTimeEvent", &TileAllegianceChangeEvent::isOneTimeEvent);
}

void WarStartBattleEvent::Describe(Description<WarStartBattleEvent>& description) {
    description.Field("tileName", &WarStartBattleEvent::tileName)
        .Field("tileAllegiance", &WarStartBattleEvent::tileAllegiance)
        .Field("attackersAllegiance", &WarStartBattleEvent::attackersAllegiance)
        .Field("storyFragmentNameInDatabase", &WarStartBattleEvent::storyFragmentNameInDatabase)
        .Field("isOneTimeEvent", &WarStartBattleEvent::isOneTimeEvent);
}

void TileUnitActionEvent::Describe(Description<TileUnitActionEvent>& description) {
    description.Field("tileName", &TileUnitActionEvent::tileName)
        .Field("originTokenAllegiance", &TileUnitActionEvent::originTokenAllegiance)
        .Field("tokenActionType", &TileUnitActionEvent::tokenActionType)
        .Field("isOneTimeEvent", &TileUnitActionEvent::isOneTimeEvent)
        .Field("instruction", &TileUnitActionEvent::instruction);
}
