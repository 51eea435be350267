#pragma once

#include "platform/scene/Description.h"
#include "saves/WarKinds.h"

#include <string>
#include <vector>

// What happens in an operation at a certain moment: a decision or a conversation opens, or an instruction
// runs. The one-time ones happen once in a campaign.

struct WarFlowEvent {
    static void Describe(Description<WarFlowEvent>& description);
    bool operator==(const WarFlowEvent&) const = default;

    int phaseNo = 1;
    int turnNo = 1;
    std::string storyFragmentNameInDatabase;
    bool isOneTimeEvent = true;
};

struct TileAllegianceChangeEvent {
    static void Describe(Description<TileAllegianceChangeEvent>& description);
    bool operator==(const TileAllegianceChangeEvent&) const = default;

    std::string tileName;
    WarAllegiance onAllegianceChangedTo = WarAllegiance::Player;
    std::string storyFragmentNameInDatabase;
    bool isOneTimeEvent = true;
};

struct WarStartBattleEvent {
    static void Describe(Description<WarStartBattleEvent>& description);
    bool operator==(const WarStartBattleEvent&) const = default;

    std::string tileName;
    WarAllegiance tileAllegiance = WarAllegiance::Player;
    WarAllegiance attackersAllegiance = WarAllegiance::Player;
    std::string storyFragmentNameInDatabase;
    bool isOneTimeEvent = true;
};

struct TileUnitActionEvent {
    static void Describe(Description<TileUnitActionEvent>& description);
    bool operator==(const TileUnitActionEvent&) const = default;

    std::string tileName;
    WarAllegiance originTokenAllegiance = WarAllegiance::Player;
    TokenActionType tokenActionType = TokenActionType::Move;
    bool isOneTimeEvent = true;
    std::string instruction;
};

// Events that can happen only while a condition of the story holds.
template <typename Event>
struct ConditionalWarEvents {
    static void Describe(Description<ConditionalWarEvents>& description) {
        description.Field("condition", &ConditionalWarEvents::condition)
            .Field("events", &ConditionalWarEvents::events);
    }

    std::string condition;
    std::vector<Event> events;
};
using ConditionalWarFlowEvent = ConditionalWarEvents<WarFlowEvent>;
using ConditionalTileAllegianceChangeEvent = ConditionalWarEvents<TileAllegianceChangeEvent>;
using ConditionalWarStartBattleEvent = ConditionalWarEvents<WarStartBattleEvent>;
using ConditionalTileUnitActionEvent = ConditionalWarEvents<TileUnitActionEvent>;
