#pragma once

#include "core/audio/AudioManager.h"
#include "saves/WarKinds.h"

#include <functional>
#include <string>
#include <vector>

class ReportData;
class WarBattle;
class WarObjectiveData;
class WarTile;
class WarToken;
struct WarActionPanelValues;

// What the player sees and hears of the war.
//
// The simulation tells it here. It goes to panels itself where it needs an answer of the player's: to open an
// event of the story or a page of the tutorial, and to see whether a menu holds up the war or the button that
// ends a phase is there. What a scene lacks is skipped, so a war is fought just the same without a screen.
class WarScreen {
public:
    using Sound = AudioManager::WarSFXTrackName;

    // --- the country gives way to the war, and comes back

    static void EnterWar();
    static void ShowMap(const Ref<SceneObject>& operationCenter);
    static bool IsMapLoaded();
    static void KeepNear(const std::vector<Ref<WarTile>>& tiles); // the player's view of the map
    static void StartMusic();
    static void GoOnWithMusic(); // an event may have played its own
    static void LeaveWar();
    static void ShowStory(); // what the player can do around the country's map
    static void ShowReport(const Ref<ReportData>& report);

    // --- phases and turns

    static void ShowDeployment();
    static void ShowOperation();
    static void ShowEndOfDeployment();
    static void ShowTurn();
    static void ShowPlayersTurn();
    static void ShowEnemysTurn(); // the player watches
    static void TellEnemysTurn(); // in a note, which covers some of the map
    static void ShowEndButton(std::function<void()> onClick);
    static void TellOutOfTurns(); // beside that button
    static void RememberView();
    static void ReturnToView();

    // --- what the player has in hand

    static void ShowActionPoints();
    static void ShowCommands(const WarActionPanelValues& values);
    static void ShowCommands(); // with the card, while points are left
    static void HideCommands();
    static void ShowModes();                              // the toggles follow what is armed
    static void PointAt(const Ref<WarTile>& tile);        // names what can be done there
    static void ShowSelection(const Ref<WarToken>& unit); // none for an empty card
    static void DropSelection();                          // what was chosen by touch
    static void DropDeploymentChoice();
    // Its plates and card; none hides them.
    static void ShowUnitUnderPointer(const Ref<WarToken>& unit);
    // A press on the tile: once it was long enough, the order is given.
    static void HoldOn(const Ref<WarTile>& tile, float seconds);

    // --- units and tiles

    static void RefreshUnit(const Ref<WarToken>& unit);
    static void RefreshEffects(const Ref<WarToken>& unit);
    static void ExplainEffect(const Ref<WarToken>& unit, WarTokenStatusEffectType effect);
    static void RefreshUnits();
    static void RefreshCities();
    static void RefreshTile(const Ref<WarTile>& tile);
    static void RemoveAllMarks(); // of effects and objectives; whoever sets up an operation makes them anew
    static void UnitDeployed(const Ref<WarToken>& unit);
    static void UnitRefunded();

    // Words that rise over a unit. Good news have the colour of its side, bad news that of the other.
    static void GoodNews(const Ref<WarToken>& unit, const std::string& text);
    static void BadNews(const Ref<WarToken>& unit, const std::string& text);
    static void News(const Ref<WarToken>& unit, const std::string& text);
    static void Change(const Ref<WarToken>& unit, int organization);

    // --- battles and objectives

    static void ShowBattle(const Ref<WarBattle>& battle);
    static void RefreshBattles();
    static void RemoveBattle(const Ref<WarBattle>& battle);
    static void HoverBattle(const Ref<WarBattle>& battle); // none hides all
    static void ShowObjective(const Ref<WarObjectiveData>& objective);
    static void RemoveObjective(const Ref<WarObjectiveData>& objective);
    static void ShowCityObjective(const Ref<WarToken>& city);
    static void RemoveCityObjective(const Ref<WarToken>& city);

    static void LookAt(const Ref<WarTile>& tile);
    static void LookAtOrder(const Ref<WarTile>& tile); // where one is given
    static void LookAtFront();
    static void ShowPlaceOfEvent(const Ref<WarTile>& tile); // beside the story's panel
    // A short note, with a picture of the folder Icons. It leads to the tile that it is about.
    static void Tell(const std::string& title, const std::string& subtitle, const std::string& icon,
                     const Ref<WarTile>& tile = nullptr);
    static void WithdrawNotes(); // all that was told
    static void Play(Sound sound);
};
