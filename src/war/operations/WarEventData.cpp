#include "war/operations/WarEventData.h"

void WarFlowEvent::Describe(Description<WarFlowEvent>& description) {
    using Self = WarFlowEvent;
    description
        .Fields<&Self::phaseNo, &Self::turnNo, &Self::storyFragmentNameInDatabase, &Self::isOneTimeEvent>();
}

void TileAllegianceChangeEvent::Describe(Description<TileAllegianceChangeEvent>& description) {
    using Self = TileAllegianceChangeEvent;
    description.Fields<&Self::tileName, &Self::onAllegianceChangedTo, &Self::storyFragmentNameInDatabase,
                       &Self::isOneTimeEvent>();
}

void WarStartBattleEvent::Describe(Description<WarStartBattleEvent>& description) {
    using Self = WarStartBattleEvent;
    description.Fields<&Self::tileName, &Self::tileAllegiance, &Self::attackersAllegiance,
                       &Self::storyFragmentNameInDatabase, &Self::isOneTimeEvent>();
}

void TileUnitActionEvent::Describe(Description<TileUnitActionEvent>& description) {
    using Self = TileUnitActionEvent;
    description.Fields<&Self::tileName, &Self::originTokenAllegiance, &Self::tokenActionType,
                       &Self::isOneTimeEvent, &Self::instruction>();
}
