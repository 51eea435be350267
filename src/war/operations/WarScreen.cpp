#include "war/operations/WarScreen.h"

#include "core/GameManager.h"
#include "map/MapContainer.h"
#include "map/MapManager.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/SceneObject.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HoverNote.h"
#include "ui/hud/BottomLeftPanel.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/screens/GamepadShortcutsPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "ui/story/ReportPanel.h"
#include "util/AssetLoader.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarObjectiveData.h"
#include "war/operations/WarOperationManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/WarActionHoverPanel.h"
#include "war/ui/WarBattlePanel.h"
#include "war/ui/WarContextualHoverPanel.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/ui/WarFloatingTextPanel.h"
#include "war/ui/WarHUDPanel.h"
#include "war/ui/WarInfoTextPanel.h"
#include "war/ui/WarObjectivePanel.h"
#include "war/ui/WarPlayerActionsPanel.h"
#include "war/ui/WarTileStatusEffectsPanel.h"
#include "war/ui/WarTokenCityStatsPanel.h"
#include "war/ui/WarTokenSelectionPanel.h"
#include "war/ui/WarTokenStatusEffectsPanel.h"
#include "war/ui/WarTokenUnitStatsPanel.h"
#include "war/ui/WarTurnPanel.h"
#include "war/units/WarTokenManager.h"

namespace {

using ButtonState = WarHUDPanel::WarHUDButtonState;
using StatColor = WarFloatingTextPanel::StatColor;

// Does something with a panel or a manager, where the scene has it.
template <typename T, typename Do>
void With(const Ref<T>& part, Do&& action) {
    if (part)
        action(*part);
}

Ref<Panels> Screen() {
    return Panels::Instance();
}
Ref<Managers> Scene() {
    return Managers::Instance();
}

void ShowBanner(const std::string& title, int turn) {
    With(Screen()->WarTurnPanel(), [&](WarTurnPanel& banner) { banner.Setup(title, turn); });
}

void ShowHUD(ButtonState state) {
    With(Screen()->WarHUDPanel(), [&](WarHUDPanel& hud) { hud.Setup(state); });
}

void ShowVeil(bool isOn) {
    With(Screen()->WarHUDPanel(), [&](WarHUDPanel& hud) { hud.SetEnemyTurnBackgroundState(isOn); });
}

// World units. A tile is larger, so some of one is seen from as near as a phone shows it.
constexpr float farthestFromTiles = 0.06f;

constexpr const char* playersTurn = "Your Turn";
constexpr const char* enemysTurn = "Enemy Turn";

// What was told of the last turn is no longer true. Whoever gives orders knows whose it is, and needs the map
// under it.
void WithdrawTurns() {
    With(Screen()->NotificationPanel(), [](NotificationPanel& notes) {
        notes.WithdrawNotification(playersTurn);
        notes.WithdrawNotification(enemysTurn);
    });
}

void TellTurn(const char* title) {
    WithdrawTurns();
    WarScreen::Tell(title, "", "ui_icon_indicator");
}

void Float(const Ref<WarToken>& unit, const std::string& text, StatColor color) {
    With(Screen()->WarFloatingTextPanel(),
         [&](WarFloatingTextPanel& texts) { texts.Setup(unit, text, color); });
}

} // namespace

// --- the country gives way to the war, and comes back

void WarScreen::EnterWar() {
    const Ref<Panels> panels = Screen();
    With(Scene()->TokenManager(), [](TokenManager& tokens) { tokens.DeselectAllTokens(); });
    With(panels->TokenIndicatorPanel(), [](TokenIndicatorPanel& indicators) { indicators.Hide(); });
    panels->HideRightPanels(); // the bar that opened them goes, and no turn ends under one
    panels->SetOnScreenButtonState();
    With(panels->ProfileHUDPanel(), [](ProfileHUDPanel& card) { card.SetToggleState(false); });
    With(panels->GamepadShortcutsPanel(),
         [](GamepadShortcutsPanel& legend) { legend.SetWarAnchoredPosition(); });
    With(panels->BottomLeftPanel(), [](BottomLeftPanel& portrait) { portrait.Hide(); });
    With(panels->NavigationPanel(), [](NavigationPanel& bar) { bar.SetLeftContainerState(false); });
    With(panels->WarHUDPanel(), [](WarHUDPanel& hud) { hud.SetInteractable(true); });
    With(panels->HUDPanel(), [](HUDPanel& hud) { hud.Hide(); });
    With(panels->CodexPanel(), [](CodexPanel& codex) { codex.SetGoToLocationButtonState(); });
}

void WarScreen::ShowMap(const Ref<SceneObject>& operationCenter) {
    With(Scene()->CameraManager(), [&](CameraManager& camera) {
        camera.GoToWarTileCentered(operationCenter); // in the middle of the picture, as tiles will be
        camera.GoToWarMapCenter(operationCenter);
    });
}

bool WarScreen::IsMapLoaded() {
    const Ref<MapManager> maps = Scene()->MapManager();
    return !maps || !maps->CurrentlyLoadedMap() || maps->CurrentlyLoadedMap()->IsDoneLoading();
}

void WarScreen::KeepNear(const std::vector<Ref<WarTile>>& tiles) {
    const Ref<MapManager> maps = Scene()->MapManager();
    if (!maps || !maps->GetCurrentMapConfiguration())
        return;
    MapBounds bounds = maps->GetCurrentMapConfiguration()->GetBounds();
    bounds.reach = farthestFromTiles;
    for (const Ref<WarTile>& tile : tiles) {
        const glm::vec3 place = tile->GetTilePosition();
        bounds.places.push_back(place);
        for (const Ref<WarTile>& next : tile->GetAllAdjacentTiles(1)) // the way there is open
            bounds.places.push_back((place + next->GetTilePosition()) * 0.5f);
    }
    With(Scene()->CameraManager(), [&](CameraManager& camera) { camera.SetBounds(bounds); });
}

void WarScreen::StartMusic() {
    const Ref<AudioManager> audio = Scene()->AudioManager();
    audio->StopMapAmbience();
    audio->StopMapMusic();
    audio->LoadWarSFX();
    audio->PlayLoopedMusic(WarConfiguration::Instance()->warMapIntroTrackName,
                           WarConfiguration::Instance()->warMapLoopTrackName);
}

void WarScreen::GoOnWithMusic() {
    Scene()->AudioManager()->PlayMusic(WarConfiguration::Instance()->warMapLoopTrackName);
}

void WarScreen::LeaveWar() {
    WithdrawNotes();
    With(Screen()->BottomLeftPanel(), [](BottomLeftPanel& portrait) { portrait.Show(); });
    Screen()->SetOnScreenButtonState(); // these make room for it
    With(Screen()->NavigationPanel(), [](NavigationPanel& bar) { bar.SetLeftContainerState(true); });
    With(Scene()->CameraManager(), [](CameraManager& camera) {
        camera.GoToToken(nullptr); // in the middle of the picture no more
        camera.GoToMainMapCenter();
    });
    const Ref<AudioManager> audio = Scene()->AudioManager();
    audio->StopMusic();
    audio->PlayMapMusic();
    audio->PlayMapAmbience();
    With(Screen()->SaveGameVisualPanel(), [](SaveGameVisualPanel& sign) { sign.Show(); });
}

void WarScreen::ShowStory() {
    Screen()->SetOnScreenButtonState();
    With(Screen()->GamepadShortcutsPanel(),
         [](GamepadShortcutsPanel& legend) { legend.SetMapAnchoredPosition(); });
    With(Screen()->TokenIndicatorPanel(), [](TokenIndicatorPanel& indicators) { indicators.Setup(); });
    With(Screen()->CodexPanel(), [](CodexPanel& codex) { codex.SetGoToLocationButtonState(); });
}

void WarScreen::ShowReport(const Ref<ReportData>& report) {
    With(Screen()->ReportPanel(), [&](ReportPanel& panel) { panel.SetupWithoutCycling(report); });
}

// --- phases and turns

void WarScreen::ShowDeployment() {
    ShowHUD(ButtonState::OperationStart);
    ShowBanner("Operation Start", 0);
    With(Screen()->WarDeploymentPanel(), [](WarDeploymentPanel& deployment) {
        deployment.Setup();
        deployment.SetDelayedDeploymentPanelFocus();
    });
}

void WarScreen::ShowOperation() {
    ShowTurn();
    With(Screen()->HUDPanel(), [](HUDPanel& hud) { hud.Show(); });
}

void WarScreen::ShowEndOfDeployment() {
    With(Screen()->WarDeploymentPanel(), [](WarDeploymentPanel& deployment) { deployment.Hide(); });
    ShowHUD(ButtonState::EndTurn);
    ShowTurn();
}

void WarScreen::ShowTurn() {
    const Ref<WarFlowManager> war = Scene()->WarFlowManager();
    ShowBanner("Phase " + std::to_string(war->GetCurrentPhaseNo()), war->GetCurrentWarTurn());
}

void WarScreen::ShowPlayersTurn() {
    ShowHUD(ButtonState::EndTurn);
    ShowVeil(false);
    TellTurn(playersTurn);
    ShowCommands();
}

void WarScreen::ShowEnemysTurn() {
    HoverNote::HideShown();
    With(Screen()->WarPlayerActionsPanel(),
         [](WarPlayerActionsPanel& commands) { commands.SetUnitStatsToggleState(false); });
    ShowHUD(ButtonState::EnemyTurn);
    ShowVeil(true);
    WithdrawTurns();
}

void WarScreen::TellEnemysTurn() {
    TellTurn(enemysTurn);
}

void WarScreen::ShowEndButton(std::function<void()> onClick) {
    HideCommands();
    ShowVeil(false);
    WithdrawTurns();
    With(Screen()->WarHUDPanel(), [](WarHUDPanel& hud) { hud.Hide(); });
    With(Screen()->WarTurnPanel(), [](WarTurnPanel& banner) { banner.Hide(); });
    With(Screen()->ContinueButtonPanel(),
         [&](ContinueButtonPanel& button) { button.Setup(std::move(onClick)); });
}

void WarScreen::TellOutOfTurns() {
    With(Screen()->WarInfoTextPanel(), [](WarInfoTextPanel& info) { info.Setup("Out of turns."); });
}

void WarScreen::RememberView() {
    With(Scene()->CameraManager(), [](CameraManager& camera) { camera.SetResetPosition(); });
}

void WarScreen::ReturnToView() {
    With(Scene()->CameraManager(), [](CameraManager& camera) { camera.ResetPosition(); });
}

// --- what the player has in hand

void WarScreen::ShowActionPoints() {
    With(Screen()->WarHUDPanel(), [](WarHUDPanel& hud) { hud.Setup(); });
}

void WarScreen::ShowCommands(const WarActionPanelValues& values) {
    With(Screen()->WarPlayerActionsPanel(), [&](WarPlayerActionsPanel& commands) { commands.Setup(values); });
}

void WarScreen::ShowCommands() {
    ShowSelection(nullptr);
    With(Screen()->WarPlayerActionsPanel(), [](WarPlayerActionsPanel& commands) { commands.Show(); });
}

void WarScreen::HideCommands() {
    With(Screen()->WarTokenSelectionPanel(), [](WarTokenSelectionPanel& card) { card.Hide(); });
    With(Screen()->WarPlayerActionsPanel(), [](WarPlayerActionsPanel& commands) { commands.Hide(); });
}

void WarScreen::ShowModes() {
    if (Scene()->WarTokenManager()->IsInAnyMode())
        WithdrawTurns();
    With(Screen()->WarPlayerActionsPanel(), [](WarPlayerActionsPanel& commands) {
        const Ref<WarTokenManager> units = Scene()->WarTokenManager();
        commands.SetBombToggleState(units->IsInBombingMode());
        commands.SetAirSupportToggleState(units->IsInAirSupportMode());
        commands.SetParatrooperToggleState(units->IsInParatrooperMode());
        commands.SetNavalInvasionToggleState(units->IsInNavalInvasionMode());
    });
}

void WarScreen::PointAt(const Ref<WarTile>& tile) {
    With(Screen()->WarActionHoverPanel(), [&](WarActionHoverPanel& label) { label.Setup(tile); });
}

void WarScreen::ShowSelection(const Ref<WarToken>& unit) {
    if (unit) {
        WithdrawTurns();
        HoverNote::HideShown(); // a finger's tells of another unit, and may lie over this one's numbers
    }
    With(Screen()->WarTokenSelectionPanel(), [&](WarTokenSelectionPanel& card) {
        if (unit)
            card.Setup(unit);
        else
            card.Setup();
    });
    With(Screen()->WarPlayerActionsPanel(),
         [&](WarPlayerActionsPanel& commands) { commands.SetFortifyButtonInteractable(unit); });
}

void WarScreen::DropSelection() {
    With(Scene()->WarTileRaycaster(),
         [](WarTileRaycaster& picking) { picking.ResetTouchSelectionAndHideWarPanels(); });
}

void WarScreen::DropDeploymentChoice() {
    With(Screen()->WarDeploymentPanel(),
         [](WarDeploymentPanel& deployment) { deployment.ResetAllUnitToggleStates(); });
}

void WarScreen::ShowUnitUnderPointer(const Ref<WarToken>& unit) {
    const Ref<WarBattle> battle = unit && unit->IsMainUnitInBattle() ? unit->GetCurrentBattle() : nullptr;
    Scene()->WarBattleManager()->SetHoveredBattle(battle);
    With(Screen()->WarTokenCityStatsPanel(), [](WarTokenCityStatsPanel& plates) { plates.HideAll(); });
    With(Screen()->WarTokenUnitStatsPanel(), [](WarTokenUnitStatsPanel& plates) { plates.HideAll(); });
    With(Screen()->WarContextualHoverPanel(), [&](WarContextualHoverPanel& card) {
        if (unit)
            card.Setup(unit);
        else
            card.Hide();
    });
    if (!unit || battle)
        return;
    if (unit->IsCity())
        With(Screen()->WarTokenCityStatsPanel(), [&](WarTokenCityStatsPanel& plates) { plates.Show(unit); });
    else
        With(Screen()->WarTokenUnitStatsPanel(), [&](WarTokenUnitStatsPanel& plates) { plates.Show(unit); });
}

void WarScreen::HoldOn(const Ref<WarTile>& tile, float seconds) {
    With(Screen()->WarActionHoverPanel(),
         [&](WarActionHoverPanel& label) { label.UpdateWarActionMissclickTimer(tile, seconds); });
}

// --- units and tiles

void WarScreen::RefreshUnit(const Ref<WarToken>& unit) {
    With(Screen()->WarTokenUnitStatsPanel(), [&](WarTokenUnitStatsPanel& plates) { plates.Setup(unit); });
    With(Screen()->WarTokenCityStatsPanel(), [&](WarTokenCityStatsPanel& plates) { plates.Setup(unit); });
    With(Screen()->WarContextualHoverPanel(), [&](WarContextualHoverPanel& card) { card.Refresh(unit); });
}

void WarScreen::RefreshEffects(const Ref<WarToken>& unit) {
    With(Screen()->WarTokenStatusEffectsPanel(),
         [&](WarTokenStatusEffectsPanel& icons) { icons.Refresh(unit); });
}

void WarScreen::ExplainEffect(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) {
    With(Screen()->WarTokenStatusEffectsPanel(),
         [&](WarTokenStatusEffectsPanel& icons) { icons.Explain(unit, effect); });
}

void WarScreen::RefreshUnits() {
    With(Screen()->WarTokenUnitStatsPanel(), [](WarTokenUnitStatsPanel& plates) { plates.Setup(); });
}

void WarScreen::RefreshCities() {
    With(Screen()->WarTokenCityStatsPanel(), [](WarTokenCityStatsPanel& plates) { plates.Setup(); });
}

void WarScreen::RefreshTile(const Ref<WarTile>& tile) {
    With(Screen()->WarTileStatusEffectsPanel(), [&](WarTileStatusEffectsPanel& icons) { icons.Setup(tile); });
}

void WarScreen::RemoveAllMarks() {
    With(Screen()->WarTokenStatusEffectsPanel(),
         [](WarTokenStatusEffectsPanel& icons) { icons.RemoveAllInstances(); });
    With(Screen()->WarObjectivePanel(), [](WarObjectivePanel& marks) { marks.RemoveAll(); });
}

void WarScreen::UnitDeployed(const Ref<WarToken>& unit) {
    With(Screen()->WarDeploymentPanel(),
         [&](WarDeploymentPanel& deployment) { deployment.OnTokenDeployed(unit); });
}

void WarScreen::UnitRefunded() {
    With(Screen()->WarDeploymentPanel(),
         [](WarDeploymentPanel& deployment) { deployment.OnTokenRefunded(); });
}

void WarScreen::GoodNews(const Ref<WarToken>& unit, const std::string& text) {
    Float(unit, text, unit->IsPlayers() ? StatColor::Positive : StatColor::Negative);
}

void WarScreen::BadNews(const Ref<WarToken>& unit, const std::string& text) {
    Float(unit, text, unit->IsPlayers() ? StatColor::Negative : StatColor::Positive);
}

void WarScreen::News(const Ref<WarToken>& unit, const std::string& text) {
    Float(unit, text, StatColor::Default);
}

void WarScreen::Change(const Ref<WarToken>& unit, int organization) {
    With(Screen()->WarFloatingTextPanel(),
         [&](WarFloatingTextPanel& texts) { texts.Setup(unit, organization); });
}

// --- battles and objectives

void WarScreen::ShowBattle(const Ref<WarBattle>& battle) {
    With(Screen()->WarBattlePanel(), [&](WarBattlePanel& cards) { cards.Setup(battle); });
}

void WarScreen::RefreshBattles() {
    With(Screen()->WarBattlePanel(), [](WarBattlePanel& cards) { cards.UpdateAllBattles(); });
}

void WarScreen::RemoveBattle(const Ref<WarBattle>& battle) {
    With(Screen()->WarBattlePanel(), [&](WarBattlePanel& cards) { cards.RemoveBattle(battle); });
}

void WarScreen::HoverBattle(const Ref<WarBattle>& battle) {
    With(Screen()->WarBattlePanel(), [&](WarBattlePanel& cards) {
        if (battle)
            cards.ShowBattle(battle);
        else
            cards.HideAllBattles();
    });
}

void WarScreen::ShowObjective(const Ref<WarObjectiveData>& objective) {
    With(Screen()->WarObjectivePanel(), [&](WarObjectivePanel& marks) { marks.Setup(objective); });
}

void WarScreen::RemoveObjective(const Ref<WarObjectiveData>& objective) {
    With(Screen()->WarObjectivePanel(), [&](WarObjectivePanel& marks) { marks.RemoveObjective(objective); });
}

void WarScreen::ShowCityObjective(const Ref<WarToken>& city) {
    With(Screen()->WarObjectivePanel(), [&](WarObjectivePanel& marks) { marks.Setup(city); });
}

void WarScreen::RemoveCityObjective(const Ref<WarToken>& city) {
    With(Screen()->WarObjectivePanel(), [&](WarObjectivePanel& marks) { marks.RemoveObjective(city); });
}

void WarScreen::LookAt(const Ref<WarTile>& tile) {
    With(Scene()->CameraManager(), [&](CameraManager& camera) {
        if (!GameManager::IsInWarOperation())
            return;
        if (tile)
            camera.GoToWarTileCentered(&tile->Object());
        camera.GoToWarTileCentered(nullptr); // it doesn't stay there
    });
}

// The exercise fits on the screen: in the middle, one place would push whom the next lesson needs under the
// banner. A gamepad's cursor is the middle, and goes along.
void WarScreen::LookAtOrder(const Ref<WarTile>& tile) {
    if (Scene()->WarFlowManager()->GetWarState() == WarFlowManager::WarState::InitialDeployment)
        return; // the player has chosen the view
    if (!WarOperationManager::IsTutorial() || GameManager::IsCurrentInputGamepad())
        return LookAt(tile);
    With(Scene()->CameraManager(),
         [&](CameraManager& camera) { camera.BringNearMiddle(tile->GetTilePosition()); });
}

void WarScreen::LookAtFront() {
    LookAt(Scene()->WarTileManager()->GetMiddleOfFront());
}

void WarScreen::ShowPlaceOfEvent(const Ref<WarTile>& tile) {
    LookAt(tile);
    if (!Screen()->IsAnyRightPanelShowing())
        Screen()->AlignAllCenterPanelsToNavigationPanel();
}

void WarScreen::Tell(const std::string& title, const std::string& subtitle, const std::string& icon,
                     const Ref<WarTile>& tile) {
    std::function<void()> onClick;
    if (tile)
        onClick = [tile] { LookAt(tile); };
    With(Screen()->NotificationPanel(), [&](NotificationPanel& notes) {
        notes.ShowNotification({.title = title,
                                .subtitle = subtitle,
                                .icon = AssetLoader::PathOf("Icons/" + icon, AssetLoader::FileExtension::PNG),
                                .onClickAction = onClick,
                                .isOfWar = true});
    });
}

void WarScreen::WithdrawNotes() {
    With(Screen()->NotificationPanel(), [](NotificationPanel& notes) { notes.WithdrawNotesOfWar(); });
}

void WarScreen::Play(Sound sound) {
    Scene()->AudioManager()->PlayWarSFX(sound);
}
