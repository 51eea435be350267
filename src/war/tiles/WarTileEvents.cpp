#include "war/tiles/WarTileEvents.h"

#include "narrative/scripting/ArticyLuaHelper.h"
#include "war/battles/WarBattle.h"
#include "war/operations/WarEvents.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"

namespace {

// Plays those that match, each one-time event once. What they bring about may change the tile's events.
template <typename Event, typename Match, typename Play>
void Fire(WarTileEvents::Waiting<Event>& waiting, Match&& matches, Play&& play) {
    for (const Event& event : std::vector<Event>(waiting.events)) {
        if (waiting.IsExecuted(event) || !matches(event))
            continue;
        if (event.isOneTimeEvent)
            waiting.executed.push_back(event);
        play(event);
    }
}

std::string ObjectNameOf(const std::string& tileName) {
    return std::string(WarTile::objectPrefix) + tileName;
}

template <typename Event, typename Saved, typename Match>
void RestoreExecuted(WarTileEvents::Waiting<Event>& waiting, const std::vector<Saved>& saved,
                     Match&& matches) {
    if (saved.empty())
        return;
    waiting.executed.clear();
    for (const Event& event : waiting.events)
        if (event.isOneTimeEvent &&
            std::ranges::any_of(saved, [&](const Saved& record) { return matches(event, record); }))
            waiting.executed.push_back(event);
}

} // namespace

void WarTileEvents::OnAllegianceChanged(WarTile& tile) {
    Fire(
        allegianceChanges,
        [&](const TileAllegianceChangeEvent& event) {
            return tile.IsHeldBy(event.onAllegianceChangedTo) &&
                   WarEvents::IsStoryFragmentEnabled(event.storyFragmentNameInDatabase);
        },
        [&](const TileAllegianceChangeEvent& event) {
            WarEvents::Open(event.storyFragmentNameInDatabase, event.isOneTimeEvent, &tile);
        });
}

void WarTileEvents::OnBattleStarted(WarTile& tile) {
    const Ref<WarBattle> battle = tile.GetCurrentBattle();
    if (!battle)
        return;
    const WarAllegiance attackers = battle->attacker->GetTokenAllegiance();
    Fire(
        battleStarts,
        [&](const WarStartBattleEvent& event) {
            return tile.IsHeldBy(event.tileAllegiance) && event.attackersAllegiance == attackers &&
                   WarEvents::IsStoryFragmentEnabled(event.storyFragmentNameInDatabase);
        },
        [&](const WarStartBattleEvent& event) {
            WarEvents::Open(event.storyFragmentNameInDatabase, event.isOneTimeEvent, &tile);
        });
}

void WarTileEvents::OnUnitAction(const WarToken& unit, TokenActionType action) {
    const WarAllegiance side = unit.GetTokenAllegiance();
    Fire(
        unitActions,
        [&](const TileUnitActionEvent& event) {
            return !event.instruction.empty() && event.originTokenAllegiance == side &&
                   event.tokenActionType == action;
        },
        [](const TileUnitActionEvent& event) { ArticyLuaHelper::Run(event.instruction); });
}

void WarTileEvents::Restore(const WarSaveData& saved) {
    RestoreExecuted(
        allegianceChanges, saved.tileAllegianceChangeSaveData,
        [](const TileAllegianceChangeEvent& event, const WarSaveData::TileAllegianceChangeSaveData& record) {
            return record.tileName == ObjectNameOf(event.tileName) &&
                   record.storyFragmentNameInDatabase == event.storyFragmentNameInDatabase;
        });
    RestoreExecuted(
        battleStarts, saved.warStartBattleEventSaveData,
        [](const WarStartBattleEvent& event, const WarSaveData::WarStartBattleEventSaveData& record) {
            return record.tileName == ObjectNameOf(event.tileName) &&
                   record.storyFragmentNameInDatabase == event.storyFragmentNameInDatabase;
        });
}

void WarTileEvents::Forget() {
    allegianceChanges.executed.clear();
    battleStarts.executed.clear();
    unitActions.executed.clear();
}

void WarTileEvents::AddTo(WarSaveData& saved) const {
    for (const TileAllegianceChangeEvent& event : allegianceChanges.executed)
        saved.tileAllegianceChangeSaveData.push_back(
            {ObjectNameOf(event.tileName), event.storyFragmentNameInDatabase, event.onAllegianceChangedTo});
    for (const WarStartBattleEvent& event : battleStarts.executed)
        saved.warStartBattleEventSaveData.push_back(
            {ObjectNameOf(event.tileName), event.storyFragmentNameInDatabase});
}
