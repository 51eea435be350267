#include "core/audio/AudioManager.h"
#include "flow/WarRequests.h"
#include "map/camera/CameraManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "support/ScreenReader.h"
#include "support/VexlaEvening.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/menus/options/OptionsManager.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/choices/TutorialPanel.h"
#include "util/Managers.h"
#include "util/Platform.h"
#include "war/WarConfiguration.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarObjectiveManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTileManager.h"
#include "war/ui/MapEdge.h"
#include "war/ui/TemplateBattle.h"
#include "war/ui/TemplateDeploymentUnit.h"
#include "war/ui/TemplateFloatingText.h"
#include "war/ui/TemplateWarMark.h"
#include "war/ui/TemplateWarTokenCityStats.h"
#include "war/ui/TemplateWarTokenUnitStats.h"
#include "war/ui/WarActionHoverPanel.h"
#include "war/ui/WarBattlePanel.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/ui/WarPlayerActionsPanel.h"
#include "war/ui/WarTokenCityStatsPanel.h"
#include "war/units/UnitActions.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarTokenManager.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include <algorithm>
#include <optional>
#include <random>
#include <utility>

namespace {

// The shipped operation on its drawn map, as fingers and mice reach it.
class WarPickingTest : public testing::Test {
protected:
    void SetUp() override {
        Enter("Vexla_Merrowick_1");
        WarDeployment::DeployToken(WarConfiguration::Instance()->FindUnitType("Army_Infantry"),
                                   Tile("Lantern Head"));
        WarDeployment::DeployToken(WarConfiguration::Instance()->FindUnitType("Army_Tanks"),
                                   Tile("Stenna Fields"));
        War().OnInitialDeploymentFinished();
        game.Wait(2.0);
    }

    void Enter(const std::string& fragment) {
        game.Start({}, false);
        EnterVexla(game);
        War().SetupDebugWar(fragment);
        game.WaitUntil([] { return War().IsSetupFinished(); }, "the operation");
    }
    static WarFlowManager& War() { return *Managers::Instance()->WarFlowManager(); }
    static Ref<WarTile> Tile(const std::string& name) {
        return Managers::Instance()->WarTileManager()->GetTileByName(name);
    }
    static std::string Selected() {
        const Ref<WarToken>& unit = Managers::Instance()->WarTokenManager()->GetSelectedWarToken();
        return unit ? std::string(unit->GetCurrentWarTile()->TileName()) : "";
    }
    static bool IsAttacked(const std::string& tile) {
        const Ref<WarToken>& unit = Tile(tile)->GetCurrentToken();
        return unit && unit->IsDefenderInBattle();
    }
    static Ref<WarToken> PlaceGunboat(const std::string& tile) {
        return Managers::Instance()->WarTokenManager()->CreateWarToken(
            {.startingTileName = tile,
             .unitType = WarConfiguration::Instance()->FindUnitType("Army_Gunboat"),
             .allegiance = WarAllegiance::Player});
    }
    static glm::vec2 PixelOf(const std::string& tile) {
        return Camera::Main()->ToScreen(Tile(tile)->GetTilePosition());
    }
    // None where it isn't seen, where a panel lies over it, or at the edge, where the mouse moves the map.
    static std::optional<glm::vec2> PlaceOnMap(const TemplateWarMark& mark) {
        const glm::vec2 place = RectTransform::Of(mark.Object()).WorldArea().Center();
        const glm::vec2 screen(Screen::Size());
        const bool isSeen = mark.IsOn() && Rectangle{0.05f * screen, 0.95f * screen}.Contains(place);
        const SceneObject* hit = isSeen ? Pointer::InterfaceAt(place) : nullptr;
        return hit && hit->IsBelow(mark.Object()) ? std::optional(place) : std::nullopt;
    }
    static void Send(Control control, glm::vec2 value) {
        Input::Send(
            {.time = Time::RealSeconds(), .control = control, .value = value, .finger = 0, .text = ""});
    }
    void Press(const std::string& tile, double seconds) {
        Send(Control::MousePosition, PixelOf(tile));
        game.Wait(0.3);
        Send(Control::MouseLeft, {1.0f, 0.0f});
        game.Wait(seconds);
        Send(Control::MouseLeft, {0.0f, 0.0f});
        game.Wait(0.3);
    }
    void TakeUpGamepad() {
        Input::Connect(DeviceKind::Gamepad, GamepadFamily::Generic);
        game.Pad("down");
        game.Choose("Return"); // taking up another device opens the menu
        game.Wait(1.0);
    }
    void TouchTile(const std::string& tile) {
        const glm::vec2 finger = PixelOf(tile);
        Send(Control::TouchPosition, finger);
        Send(Control::TouchPress, {1.0f, 0.0f});
        game.Step(2);
        Send(Control::TouchPosition, finger + glm::vec2(0.0f, 14.0f)); // nobody's lies still
        Send(Control::TouchPress, {0.0f, 0.0f});
        game.Wait(1.5);
    }

    TestGame game;
};

class ExercisePickingTest : public WarPickingTest {
protected:
    void SetUp() override {
        Enter("Vexla_Exercise");
        game.Click("Begin.");
        game.Wait(2.0);
    }
};

class PhonePickingTest : public ExercisePickingTest {
protected:
    PhonePickingTest() { Platform::forceEnableMobileBackend = true; }
    ~PhonePickingTest() override { Platform::forceEnableMobileBackend = false; }
};

} // namespace

// With large letters its end, and half of the port, lay under the card that tells of them.
TEST_F(PhonePickingTest, TheCardLeavesTheNumbersOfATouchedTownFree) {
    const Ref<OptionsManager> options = Managers::Instance()->OptionsManager();
    options->SetUIScale(10.0f);
    options->SetFontSize(1.5f);
    Input::Connect(DeviceKind::Touch);
    game.Tap("Menu Button");
    game.Tap("Return");
    game.Wait(1.0);
    TouchTile("Lower Teeth");
    const auto areaOf = [](const char* name) {
        return RectTransform::Of(*ScreenReader::Find(name).at(0).object).WorldArea();
    };
    EXPECT_LT(areaOf("City Stats/Plate").high.x, areaOf("Hover Card/Card").low.x);
}

// The view went to the unit that was struck, and our next one lay under the banner.
TEST_F(ExercisePickingTest, AStrikeLeavesInViewWhomOneNeedsNext) {
    UnitActions::Bomb(*Tile("Ford")->GetCurrentToken());
    game.Wait(1.5);
    EXPECT_FALSE(MapEdge::Covers(PixelOf("West Cliffs")));
}

// Whoever went on to the north once saw nothing but the other shore, where nothing can be done.
TEST_F(WarPickingTest, SomeTileIsNearWhereverTheMapIsMoved) {
    for (const std::string key : {"w", "d", "s", "a", "w"}) {
        game.HoldKey(key, 4.0);
        game.Wait(2.0);
        const Ray ray = Camera::Main()->RayThrough(Screen::Size() / 2);
        const glm::vec3 middle = ray.At(-ray.origin.y / ray.direction.y);
        float nearest = 1.0f;
        for (const Ref<WarTile>& tile : Managers::Instance()->WarTileManager()->GetEnabledTiles())
            nearest = std::min(nearest, glm::distance(middle, tile->GetTilePosition()));
        EXPECT_LT(nearest, 0.065f) << key;
    }
}

TEST_F(WarPickingTest, TheCardOfAUnitGoesWithIt) {
    Send(Control::MousePosition, PixelOf("Mill Hill"));
    game.Wait(0.5);
    EXPECT_TRUE(ScreenReader::Shows("Enemy Unit"));
    Tile("Mill Hill")->GetCurrentToken()->Kill(true);
    game.Wait(0.5);
    EXPECT_FALSE(ScreenReader::Shows("Enemy Unit"));
}

// A click beside the selected unit must not cost a point: only a press that lasts does.
TEST_F(WarPickingTest, AMouseSelectsByAClickAndAttacksByHolding) {
    Press("Lantern Head", 0.05);
    ASSERT_EQ(Selected(), "Lantern Head");
    Press("Lower Teeth", 0.05);
    EXPECT_FALSE(IsAttacked("Lower Teeth"));
    Press("Lower Teeth", 0.6);
    EXPECT_TRUE(IsAttacked("Lower Teeth"));
    // The unit got a mark right under the mouse, whose note would hide the battle.
    game.Wait(1.0);
    EXPECT_FALSE(ScreenReader::Shows("Can't leave its tile this turn."));
    EXPECT_TRUE(game.Log().Errors().empty());
}

// Whoever clicked the unit on the shore, to pick it instead, had spent a point.
TEST_F(WarPickingTest, AShipHelpsOnLandByHoldingToo) {
    const Ref<WarToken> ship = PlaceGunboat("Stenna Roads");
    Press("Lantern Head", 0.05);
    Press("Lower Teeth", 0.6);
    WarScreen::LookAt(Tile("Lantern Head"));
    game.Wait(1.5);
    Press("Stenna Roads", 0.05);
    ASSERT_EQ(Selected(), "Stenna Roads");
    Press("Lantern Head", 0.05);
    EXPECT_FALSE(ship->IsInBattle());
    Press("Lantern Head", 0.6);
    EXPECT_TRUE(ship->IsSupporterInBattle());
    // One click far away was enough to leave: a point was gone, and the help.
    Press("Stenna Roads", 0.05);
    Press("West Narrows", 0.05);
    EXPECT_TRUE(ScreenReader::Shows("Hold"));
    EXPECT_TRUE(ship->IsSupporterInBattle());
    Press("West Narrows", 0.6);
    EXPECT_FALSE(ship->IsSupporterInBattle());
}

// The two ships changed places: a point was gone, and the fight of the first.
TEST_F(WarPickingTest, AClickPicksAnotherOfOnesUnits) {
    PlaceGunboat("Stenna Roads");
    PlaceGunboat("Lamp Water");
    WarScreen::LookAt(Tile("Lantern Head"));
    game.Wait(1.5);
    for (const char* tile : {"Stenna Roads", "Lamp Water", "Lantern Head", "Stenna Fields"}) {
        Press(tile, 0.05);
        EXPECT_EQ(Selected(), tile);
    }
    // Whoever slides on while pressing meant nothing there.
    Send(Control::MousePosition, PixelOf("Stenna Roads"));
    game.Wait(0.3);
    Send(Control::MouseLeft, {1.0f, 0.0f});
    game.Wait(0.1);
    Press("Lantern Head", 0.6);
    EXPECT_EQ(Selected(), "Stenna Fields");
    // Nor does whoever calls it off.
    Send(Control::MouseLeft, {1.0f, 0.0f});
    game.Wait(0.1);
    game.PressControl(Control::MouseRight);
    game.Wait(0.1);
    Send(Control::MouseLeft, {0.0f, 0.0f});
    game.Wait(0.3);
    EXPECT_EQ(Selected(), "");
}

// A right click calls off, but the same button drags the map.
TEST_F(WarPickingTest, WhoDragsTheMapKeepsWhomHeHasPicked) {
    Press("Lantern Head", 0.05);
    Send(Control::MousePosition, {900.0f, 500.0f});
    Send(Control::MouseRight, {1.0f, 0.0f});
    game.Step(2);
    Send(Control::MousePosition, {700.0f, 620.0f});
    game.Wait(0.5); // and the map comes to rest
    Send(Control::MousePosition, {900.0f, 500.0f});
    game.Wait(0.5); // where it was
    Send(Control::MouseRight, {0.0f, 0.0f});
    game.Step(2);
    EXPECT_EQ(Selected(), "Lantern Head");
    game.PressControl(Control::MouseRight);
    EXPECT_EQ(Selected(), "");
}

// Nothing answered any more, until somebody thought of calling the landing off.
TEST_F(WarPickingTest, ALandingWithoutAShoreKeepsNobodyFromAnything) {
    const auto arm = [] { Managers::Instance()->WarTokenManager()->ToggleNavalInvasionMode(true); };
    arm();
    Press("Lantern Head", 0.05);
    EXPECT_EQ(Selected(), "Lantern Head");
    TakeUpGamepad();
    arm();
    game.Hold("Tile_Stenna Fields", 0.1);
    EXPECT_EQ(Selected(), "Stenna Fields");
    EXPECT_FALSE(Managers::Instance()->WarTokenManager()->IsInAnyMode());
}

// Its orders once went to the tile in the middle of the screen.
TEST_F(WarPickingTest, ATabletsMousePicksWhereItPoints) {
    Platform::forceEnableMobileBackend = true;
    for (const char* tile : {"Lantern Head", "Stenna Fields"}) {
        Press(tile, 0.05);
        EXPECT_EQ(Selected(), tile);
        Managers::Instance()->WarTokenManager()->DeselectAllTokens();
    }
    Platform::forceEnableMobileBackend = false;
}

TEST_F(WarPickingTest, AFingerPicksAUnitThenItsTargetAndConfirms) {
    Input::Connect(DeviceKind::Touch);
    TouchTile("Marsh");
    game.Tap("Return"); // taking up another device opens the menu
    game.Wait(1.0);
    TouchTile("Lantern Head");
    ASSERT_EQ(Selected(), "Lantern Head");
    TouchTile("Lower Teeth");
    EXPECT_FALSE(IsAttacked("Lower Teeth"));
    game.Tap("Action/Label/Shown/Button");
    game.Wait(0.5);
    EXPECT_TRUE(IsAttacked("Lower Teeth"));
    EXPECT_TRUE(game.Log().Errors().empty());
}

// The end of a phase is a good moment to look who is left.
TEST_F(WarPickingTest, AFingerSeesItsUnitsUntilThePhaseIsLeft) {
    Input::Connect(DeviceKind::Touch);
    TouchTile("Marsh");
    game.Tap("Return");
    War().ShowEndWarFragmentButton();
    game.Wait(1.0);
    TouchTile("Lantern Head");
    EXPECT_TRUE(ScreenReader::Shows("Player Unit"));
}

// Both buttons have the same name. The large one closed the list, and the unit was nowhere.
TEST_F(WarPickingTest, TheLargeDeployPlacesWhomAFingerHasChosen) {
    Tile("Lantern Head")->GetCurrentToken()->Kill(false);
    Input::Connect(DeviceKind::Touch);
    TouchTile("Marsh");
    game.Tap("Return");
    game.Wait(1.0);
    game.Tap("Commands/Reinforcements");
    game.Tap("Infantry");
    game.Wait(1.0);
    TouchTile("Lantern Head");
    game.Tap("Place/Button/Ours");
    game.Tap("Place/Button/Ours"); // it says "End Turn" now, and nobody has read that
    game.Wait(0.5);
    EXPECT_TRUE(Tile("Lantern Head")->GetCurrentToken());
    EXPECT_FALSE(War().IsDeploying());
    game.ExpectNo("Do you want to end the turn?");
}

// It slid back to where the deployment had begun, and had to be dragged anew for each unit.
TEST_F(WarPickingTest, TheMapStaysWhereAFingerMovedItToPlaceUnits) {
    Input::Connect(DeviceKind::Touch);
    TouchTile("Marsh");
    game.Tap("Return");
    game.Wait(1.0);
    War().SetWarState(WarFlowManager::WarState::InitialDeployment);
    Panels::Instance()->WarDeploymentPanel()->Setup();
    game.Tap("Cruiser");
    Managers::Instance()->CameraManager()->GoToPosition(Tile("Stenna Roads")->GetTilePosition());
    game.Wait(2.0);
    const glm::vec3 view = Camera::Main()->Transform().Position();
    TouchTile("Outer Roads"); // and thinks better of it
    TouchTile("Stenna Roads");
    game.Tap("Action/Label/Shown/Button");
    game.Wait(2.0);
    ASSERT_TRUE(Tile("Stenna Roads")->GetCurrentToken());
    EXPECT_LT(glm::distance(Camera::Main()->Transform().Position(), view), 0.001f);
}

// What was offered for a unit that stands for good now, or has gone, would be believed.
TEST_F(WarPickingTest, WhatAFingerFoundEndsWithTheDeployment) {
    Input::Connect(DeviceKind::Touch);
    TouchTile("Marsh");
    game.Tap("Return");
    game.Wait(1.0);
    for (const bool isTakenBack : {false, true}) {
        War().SetWarState(WarFlowManager::WarState::InitialDeployment);
        const std::string tile = isTakenBack ? "Stenna Roads" : "West Cliffs";
        const std::string type = isTakenBack ? "Army_Cruiser" : "Army_Infantry";
        WarDeployment::DeployToken(WarConfiguration::Instance()->FindUnitType(type), Tile(tile));
        TouchTile(tile);
        ASSERT_TRUE(ScreenReader::Shows("Refund"));
        ASSERT_TRUE(ScreenReader::Shows("Player Unit"));
        if (isTakenBack)
            UnitActions::TakeBack(*Tile(tile)->GetCurrentToken());
        else
            War().OnInitialDeploymentFinished();
        game.Wait(0.5);
        EXPECT_FALSE(ScreenReader::Shows(isTakenBack ? "Player Unit" : "Refund"));
    }
}

// Whoever opened it to be away for a moment missed all moves.
TEST_F(WarPickingTest, TheEnemyWaitsBehindTheMenu) {
    War().EndWarTurn();
    game.Wait(0.5);
    game.Press("escape");
    game.Wait(30.0);
    EXPECT_TRUE(War().IsDisplayingEnemyMoves());
    game.Click("Return");
    game.WaitUntil([] { return !War().IsEndingTurn(); }, "the player's turn", 60.0);
}

// A gamepad's menu leads to it.
TEST_F(WarPickingTest, TheEnemyWaitsBehindAPageOverTheMap) {
    const Ref<CharacterDetailsPanel> details = Panels::Instance()->CharacterDetailsPanel();
    War().EndWarTurn();
    game.Wait(0.5);
    details->Show();
    game.Wait(30.0);
    EXPECT_TRUE(War().IsDisplayingEnemyMoves());
    game.Click("Sheet/Close");
    game.WaitUntil([] { return !War().IsEndingTurn(); }, "the player's turn", 60.0);
}

// The bar of the fight lay over them.
TEST_F(WarPickingTest, WhatAFightCostsIsReadBesideItsCard) {
    const Ref<WarToken> attacker = Tile("Lantern Head")->GetCurrentToken();
    const Ref<WarBattleManager> battles = Managers::Instance()->WarBattleManager();
    battles->StartBattle(Tile("Stenna Fields")->GetCurrentToken(), Tile("Mill Hill")->GetCurrentToken(),
                         false);
    battles->StartBattle(attacker, Tile("Lower Teeth")->GetCurrentToken(), false);
    game.Wait(2.0); // the words of its beginning are over
    ASSERT_TRUE(Panels::Instance()->WarBattlePanel()->IsCardAbove(*Tile("Lantern Head")));
    WarScreen::Change(attacker, -3);
    game.Step(3);
    int seen = 0;
    for (const TemplateFloatingText* words : Scenes::FindAll<TemplateFloatingText>())
        for (const TemplateBattle* card : Scenes::FindAll<TemplateBattle>()) {
            if (!words->IsOn() || !card->IsOn())
                continue;
            const Rectangle covered = RectTransform::Of(words->Object())
                                          .WorldArea()
                                          .Common(RectTransform::Of(card->Object()).WorldArea());
            EXPECT_TRUE(covered.IsEmpty() || covered.Height() < 1.0f);
            ++seen;
        }
    EXPECT_GT(seen, 0);
}

// It lay under the banner, and "Fleeing!" was the last that was heard of it.
TEST_F(WarPickingTest, TheLossOfAUnitIsSeen) {
    WarTokenManager& units = *Managers::Instance()->WarTokenManager();
    const auto place = [&](const char* type, const std::string& tile, WarAllegiance side) {
        if (const Ref<WarToken> there = Tile(tile)->GetCurrentToken())
            there->Kill(false);
        return units.CreateWarToken({.startingTileName = tile,
                                     .unitType = WarConfiguration::Instance()->FindUnitType(type),
                                     .allegiance = side});
    };
    const Ref<WarToken> lost = place("Army_Infantry", "Coast Road", WarAllegiance::Player);
    const Ref<WarToken> foe = place("Kastmoor_Tanks", "High Farms", WarAllegiance::Enemy);
    for (const Ref<WarTile>& tile : Tile("Coast Road")->GetAdjacentTiles(1))
        if (!tile->GetCurrentToken())
            place("Army_Infantry", std::string(tile->TileName()), WarAllegiance::Player);
    Managers::Instance()->WarBattleManager()->StartBattle(foe, lost, false);
    lost->TakeDamage(lost->GetRemainingOrganization() - 1);
    War().EndWarTurn();
    game.WaitUntil([&] { return lost->IsDead(); }, "the end of the fight");
    for (const char* tile : {"Coast Road", "High Farms"})
        EXPECT_LT(PixelOf(tile).y, 0.6f * static_cast<float>(Screen::Size().y)) << tile;
    game.Expect("Overrun!");
}

// Nothing told of one that a battery sank in the middle of a fight.
TEST_F(WarPickingTest, AShipThatIsLostIsHeardOf) {
    const Ref<WarBattleManager> battles = Managers::Instance()->WarBattleManager();
    const Ref<WarToken> ship = PlaceGunboat("Gull Rocks");
    const Ref<WarToken> foe = Tile("Merrow Bay")->GetCurrentToken();
    battles->StartBattle(ship, foe, false);
    battles->DestroyTokenInBattle(battles->GetCurrentBattles().front(), foe);
    game.Expect("Sunk!");
}

// The story covered the map in the same moment: they stood in the country, and nobody had seen them come.
TEST_F(WarPickingTest, TheEnemysParachutistsAreSeen) {
    Tile("Ford")->GetCurrentToken()->Kill(false); // it would walk into West Cliffs before them
    WarConfiguration::Instance()->enemyParatrooperChance = 100;
    War().EndWarTurn();
    game.WaitUntil([] { return War().GetEnemyParatrooperCount() == 0; }, "the landing", 60.0);
    game.Wait(1.5);
    EXPECT_TRUE(War().IsEndingTurn());
    EXPECT_FALSE(ScreenReader::Shows("All Eleven"));
}

// Whoever opened it in the enemy's turn came back to units that nobody had seen come.
TEST_F(WarPickingTest, NobodyArrivesBehindTheMenu) {
    const WarTokenManager& units = *Managers::Instance()->WarTokenManager();
    for (const char* tile : {"Ford", "Railhead", "High Farms", "Lighthouse Beach", "Qoll Gate", "Junction"})
        Tile(tile)->GetCurrentToken()->Kill(false); // others come for them
    WarConfiguration::Instance()->enemyParatrooperChance = 100;
    War().EndWarTurn();
    game.WaitUntil([] { return War().GetEnemyParatrooperCount() == 0; }, "the landing", 60.0);
    game.Press("escape");
    const int landed = units.CountUnits(WarAllegiance::Enemy);
    game.Wait(5.0);
    EXPECT_EQ(units.CountUnits(WarAllegiance::Enemy), landed);
    game.Click("Return");
    game.WaitUntil([] { return !War().IsEndingTurn(); }, "the player's turn", 60.0);
    EXPECT_GT(units.CountUnits(WarAllegiance::Enemy), landed);
}

// A page that a link had opened made the button dead, and nothing said why.
TEST_F(WarPickingTest, EndTurnClosesTheCodexFirst) {
    const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel();
    codex->Show();
    game.Wait(1.0);
    game.Click("End Turn");
    EXPECT_FALSE(codex->IsShowing());
    game.Wait(1.0);
    game.Click("End Turn");
    game.Expect("You still have moves left.");
}

// A folded a heading of the codex, and sent the unit against whatever lay behind it.
TEST_F(WarPickingTest, AGamepadGivesNoOrderThroughAPanel) {
    TakeUpGamepad();
    game.Hold("Tile_Lantern Head", 0.1);
    ASSERT_EQ(Selected(), "Lantern Head");
    game.Hover("Tile_Lower Teeth");
    const Ref<Panels> panels = Panels::Instance();
    for (const Ref<IUIPanel>& panel :
         {RefCast<IUIPanel>(panels->CodexPanel()), RefCast<IUIPanel>(panels->TutorialPanel())}) {
        panel->Show();
        game.Wait(1.0);
        for (const Control button : {Control::SouthButton, Control::WestButton, Control::EastButton}) {
            Send(button, {1.0f, 0.0f});
            game.Wait(0.6);
            Send(button, {0.0f, 0.0f});
            game.Wait(0.6);
        }
        EXPECT_FALSE(panel->IsShowing());
        EXPECT_EQ(Selected(), "Lantern Head");
        EXPECT_FALSE(IsAttacked("Lower Teeth"));
        EXPECT_FALSE(Tile("Lantern Head")->GetCurrentToken()->IsFortified());
    }
    PlayerPrompt::Ask("Sure?", {});
    game.Wait(1.0);
    Send(Control::SouthButton, {1.0f, 0.0f}); // "No", held a little long
    game.Wait(1.0);
    EXPECT_FALSE(panels->ConfirmationPanel()->IsShowing());
    EXPECT_FALSE(IsAttacked("Lower Teeth"));
    Send(Control::SouthButton, {0.0f, 0.0f});
    game.Pad("rightStick/press");
    game.Wait(1.0);
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_TRUE(panels->HUDPanel()->IsShowing()) << "the purse, behind the gamepad's menu";
}

// "Cancel" also picked the unit that came to lie under the cursor.
TEST_F(WarPickingTest, AGamepadsPressOnAButtonIsNoneOnTheMap) {
    TakeUpGamepad();
    Panels::Instance()->WarPlayerActionsPanel()->OnReinforcementButtonClick();
    WarScreen::LookAt(Tile("Lantern Head"));
    game.Wait(1.5);
    game.Choose("Cancel");
    game.Wait(1.0);
    ASSERT_FALSE(War().IsDeploying());
    EXPECT_EQ(Selected(), "");
}

// Whoever was under the cursor as a command was called off was picked by short presses only.
TEST_F(WarPickingTest, AGamepadPicksByHoldingAfterACommandToo) {
    TakeUpGamepad();
    game.Hover("Tile_Stenna Fields");
    for (const char* button : {"rightShoulder", "rightShoulder", "rightShoulder", "west", "west"}) {
        game.Pad(button);
        game.Wait(0.5);
    }
    game.Hold("Tile_Stenna Fields", 0.4);
    EXPECT_EQ(Selected(), "Stenna Fields");
}

// A short press on a far ship cost a point, and the gunboat.
TEST_F(WarPickingTest, AGamepadGivesFarOrdersByHoldingToo) {
    TakeUpGamepad();
    PlaceGunboat("Stenna Roads");
    game.Hold("Tile_Stenna Roads", 0.1);
    ASSERT_EQ(Selected(), "Stenna Roads");
    game.Hold("Tile_West Narrows", 0.1);
    EXPECT_FALSE(IsAttacked("West Narrows"));
    game.Hold("Tile_West Narrows", 0.6);
    EXPECT_TRUE(IsAttacked("West Narrows"));
    PlaceGunboat("Stenna Roads");
    for (const char* tile : {"Lamp Water", "Stenna Roads"}) {
        game.Hold(std::string("Tile_") + tile, 0.1);
        EXPECT_EQ(Selected(), tile);
    }
}

// Wherever a unit could have been placed but for the one that stands there, the tile lit up.
TEST_F(WarPickingTest, OnlyWhereAClickDoesSomethingATileIsLit) {
    Tile("Stenna Fields")->GetCurrentToken()->Kill(false);
    Panels::Instance()->WarPlayerActionsPanel()->OnReinforcementButtonClick();
    War().SetUnitTypeToDeploy(WarConfiguration::Instance()->FindUnitType("Army_Infantry"));
    WarScreen::LookAt(Tile("Lantern Head"));
    game.Wait(1.5);
    for (const auto& [tile, isFree] : {std::pair("Stenna Fields", true), {"Lantern Head", false}}) {
        Send(Control::MousePosition, PixelOf(tile));
        game.Wait(0.5);
        EXPECT_EQ(Tile(tile)->IsHoveringOverTile(), isFree) << tile;
    }
}

// That note stayed for seconds after a tap, over the numbers of the unit beside it.
TEST_F(WarPickingTest, WhyAUnitIsHeldIsNotToldOverTheNextOne) {
    Tile("Stenna Fields")->GetCurrentToken()->AddTokenStatusEffect(WarTokenStatusEffectType::MovementLocked);
    Press("Stenna Fields", 0.05);
    ASSERT_TRUE(ScreenReader::Shows("Can't leave its tile this turn."));
    Press("Lantern Head", 0.05);
    ASSERT_EQ(Selected(), "Lantern Head");
    EXPECT_FALSE(ScreenReader::Shows("Can't leave its tile this turn."));
}

// Its tile lit up, and a click told nothing.
TEST_F(WarPickingTest, AShipThatIsShutInSaysSo) {
    PlaceGunboat("South Water");
    WarScreen::LookAt(Tile("South Water"));
    game.Wait(2.0);
    EXPECT_EQ(Tile("South Water")->GetTileActionType(), TileActionType::None);
    Press("South Water", 0.05);
    EXPECT_EQ(Selected(), "");
    EXPECT_TRUE(ScreenReader::Shows("In closed waters. Orders don't get through either."));
    Managers::Instance()->WarTokenManager()->SelectToken(PlaceGunboat("Stenna Roads"));
    EXPECT_EQ(Tile("South Water")->GetTileActionType(), TileActionType::None) << "nobody takes its place";
}

// Its lock has a note, which only other devices could open.
TEST_F(WarPickingTest, AGamepadIsToldWhyAUnitIsNotSelected) {
    TakeUpGamepad();
    Tile("Lantern Head")->GetCurrentToken()->AddTokenStatusEffect(WarTokenStatusEffectType::MovementLocked);
    game.Hover("Tile_Lantern Head");
    game.Wait(1.0);
    EXPECT_FALSE(ScreenReader::Shows("Can't leave its tile this turn."));
    game.Pad("south");
    EXPECT_EQ(Selected(), "");
    EXPECT_TRUE(ScreenReader::Shows("Can't leave its tile this turn."));
    game.Pad("east");
    EXPECT_FALSE(ScreenReader::Shows("Can't leave its tile this turn."));
}

TEST_F(WarPickingTest, TheGamepadsCursorExplainsWhatLiesBesideATown) {
    TakeUpGamepad();
    game.Hover("Tile Effects/Tile/Mark");
    game.Expect("Mountains");
}

TEST_F(WarPickingTest, BackFromTheMapTheListFramesWhatWasChosen) {
    TakeUpGamepad();
    War().SetWarState(WarFlowManager::WarState::Reinforcement);
    WarConfiguration::Instance()->FindUnitType("Army_Gunboat")->SetUnitTotalCount(2);
    Panels::Instance()->WarDeploymentPanel()->Setup();
    game.Wait(1.0);
    game.Choose("Gunboat");
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f); // the list gets longer than its panel
    game.Wait(1.0);
    game.Pad("east");
    game.Wait(1.0);
    ASSERT_TRUE(Selection::Current());
    const TemplateDeploymentUnit* row = Selection::Current()->Get<TemplateDeploymentUnit>();
    ASSERT_TRUE(row);
    EXPECT_EQ(row->GetWarUnitTypeData()->unitName, "Gunboat");
    EXPECT_FALSE(row->Object().GetInParents<ScrollView>()->BringIntoView(*Selection::Current()))
        << "it lay below the edge";
}

// A page that was closed by its own button left nothing framed, and no button did anything.
TEST_F(WarPickingTest, TheListOfUnitsGoesOnAfterAPageOverIt) {
    TakeUpGamepad();
    War().SetWarState(WarFlowManager::WarState::Reinforcement);
    const Ref<WarDeploymentPanel> list = Panels::Instance()->WarDeploymentPanel();
    list->Setup();
    game.Wait(1.0);
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f); // the list gets longer than its panel
    const ScrollView& view = *list->Object().GetInChildren<ScrollView>().front();
    const Ref<TutorialPanel> tutorial = Panels::Instance()->TutorialPanel();
    const std::vector<Ref<CenterPanel>> pages = {tutorial, Panels::Instance()->NewsPanel()};
    for (const Ref<CenterPanel>& page : pages) {
        SCOPED_TRACE(page->Object().Name());
        page->Show();
        game.Wait(1.0);
        ASSERT_FALSE(list->Focus()->IsInFocus());
        Send(Control::RightStick, {0.0f, -1.0f}); // who has read to the end still holds it
        game.Wait(0.2);
        page->OnCloseButtonClick();
        game.Wait(0.3);
        EXPECT_NEAR(view.VerticalPosition(), 1.0f, 0.001f) << "it was scrolled behind the page";
        Send(Control::RightStick, {0.0f, 0.0f});
        game.Wait(0.7);
        ASSERT_TRUE(Selection::Current());
        EXPECT_TRUE(Selection::Current()->IsBelow(list->Object()));
    }
    const Ref<ConversationPanel> talk = Panels::Instance()->ConversationPanel();
    talk->Setup(ArticyDataManager::Find<ConversationData>("Vexla_Event_Ashore"), {}, true);
    game.Wait(1.5);
    ASSERT_TRUE(talk->IsShowing());
    Send(Control::RightStick, {0.0f, -1.0f});
    for (int presses = 0; talk->IsShowing() && presses < 60; ++presses) {
        game.Pad("south");
        game.Wait(0.3);
    }
    EXPECT_FALSE(talk->IsShowing());
    EXPECT_NEAR(view.VerticalPosition(), 1.0f, 0.001f) << "it was scrolled behind the talk";
    Send(Control::RightStick, {0.0f, 0.0f});
    game.Wait(1.0);
    Send(Control::RightStick, {0.0f, -1.0f});
    game.Wait(0.3);
    EXPECT_LT(view.VerticalPosition(), 0.9f) << "now it means the list";
    Send(Control::RightStick, {0.0f, 0.0f});
    game.Step();
}

// It came up behind the paper, where nobody saw it.
TEST_F(WarPickingTest, TheGamepadsMenuOpensNoPageUnderAnother) {
    TakeUpGamepad();
    const Ref<TutorialPanel> paper = Panels::Instance()->TutorialPanel();
    const Ref<CharacterDetailsPanel> details = Panels::Instance()->CharacterDetailsPanel();
    for (const bool isPaperOpen : {true, false}) {
        if (isPaperOpen)
            paper->Show();
        game.Wait(1.0);
        game.Pad("rightStick/press");
        game.Wait(1.0);
        game.Choose("Character Details");
        game.Wait(1.0);
        EXPECT_EQ(details->IsShowing(), !isPaperOpen);
        game.Pad("east"); // the menu, or the page
        game.Wait(1.0);
        paper->Hide();
    }
}

TEST_F(WarPickingTest, AWarBegunAnewHasNoNotesOfTheOneBefore) {
    WarScreen::Tell("New Objective", "Told before", "ui_icon_objective");
    game.Expect("Told before");
    War().RestartWarFragment();
    game.Step();
    EXPECT_FALSE(ScreenReader::Shows("Told before"));
}

TEST_F(WarPickingTest, WhatALostWarHasMissedIsToldOnceForEachPlace) {
    const Ref<WarObjectiveManager> objectives = Managers::Instance()->WarObjectiveManager();
    objectives->StartObjective("Quay");
    objectives->StartObjective("Junction");
    WarScreen::WithdrawNotes();
    objectives->TellMissed();
    game.Expect("Capture Merrowick");
    game.Expect("Take the Junction");
    EXPECT_FALSE(ScreenReader::Shows("Take the port: Merrowick"));

    // Nor is a town that falls then still to be won back.
    while (!War().IsOutOfTurns())
        War().CountTurn();
    Tile("Stenna")->SetTileAllegiance(WarAllegiance::Enemy, true);
    game.Wait(1.0);
    EXPECT_FALSE(ScreenReader::Shows("New Objective"));
}

// Every button but the one for the menu, which leads out of the war: through questions, reinforcements, what
// is told and the enemy's moves.
TEST_F(WarPickingTest, AMashedGamepadGivesOneEnemyTurnForEachOfThePlayers) {
    constexpr Control buttons[] = {Control::SouthButton,     Control::NorthButton,  Control::EastButton,
                                   Control::WestButton,      Control::LeftShoulder, Control::RightShoulder,
                                   Control::LeftTrigger,     Control::RightTrigger, Control::LeftStickPress,
                                   Control::RightStickPress, Control::Select,       Control::NorthButton,
                                   Control::NorthButton}; // it ends the turn
    constexpr glm::vec2 sides[] = {{0.0f, 1.0f}, {0.0f, -1.0f}, {1.0f, 0.0f}, {-1.0f, 0.0f}};
    TakeUpGamepad();
    for (const unsigned seed : {1u, 2u}) {
        SCOPED_TRACE(seed);
        std::mt19937 chance(seed);
        const int firstTurn = War().GetCurrentWarTurn();
        int enemyTurns = 0;
        bool wasEnemys = false;
        const auto step = [&] {
            game.GetClock().Advance(2 * TestGame::frameSeconds); // 20 frames a second, as on an old phone
            game.Step();
            const bool isEnemys = War().IsDisplayingEnemyMoves();
            enemyTurns += isEnemys && !wasEnemys ? 1 : 0;
            wasEnemys = isEnemys;
        };
        for (int i = 0; i < 6000 && War().GetCurrentWarTurn() < firstTurn + 2; ++i) {
            const std::size_t drawn =
                chance() % (std::size(buttons) + 5); // the pad leads to a question's "Yes"
            const Control button = drawn < std::size(buttons) ? buttons[drawn] : Control::DirectionPad;
            Send(button, button == Control::DirectionPad ? sides[chance() % 4] : glm::vec2(1.0f, 0.0f));
            for (unsigned frames = 1 + chance() % 2; frames > 0; --frames)
                step();
            Send(button, {0.0f, 0.0f});
            step();
        }
        for (int i = 0; i < 3600 && War().IsEndingTurn(); ++i)
            step();
        EXPECT_GE(War().GetCurrentWarTurn(), firstTurn + 2);
        EXPECT_EQ(enemyTurns, War().GetCurrentWarTurn() - firstTurn);
    }
    EXPECT_TRUE(game.Log().Errors().empty());
}

// Whoever pointed at an icon couldn't give an order to the tile below it.
TEST_F(WarPickingTest, AMarkLeavesItsTileToThePointer) {
    int count = 0;
    for (const TemplateWarMark* mark : Scenes::FindAll<TemplateWarMark>()) {
        const std::optional<glm::vec2> place = PlaceOnMap(*mark);
        if (!place)
            continue;
        Send(Control::MousePosition, *place);
        game.Wait(0.1);
        EXPECT_TRUE(Managers::Instance()->WarTileManager()->GetHoveredWarTile()) << mark->Object().Path();
        ++count;
    }
    EXPECT_GT(count, 0);
}

// They lay over the unit that had to be struck first.
TEST_F(WarPickingTest, TheCardOfABattleHidesNobodyWhoDoesntFight) {
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f); // as large as on a phone
    const Ref<WarTokenManager> units = Managers::Instance()->WarTokenManager();
    const auto typeFor = [](const WarTile& tile) {
        return WarConfiguration::Instance()->FindUnitType(tile.IsSea() ? "Army_Cruiser" : "Army_Infantry");
    };
    const auto isHidden = [](const Ref<WarToken>& unit, const Rectangle& card) {
        const glm::vec3 face = unit->Transform().Position() + Camera::Main()->Transform().Up() * 0.009f;
        return !unit->IsInBattle() && card.Contains(Camera::Main()->ToScreen(face));
    };
    const std::vector<Ref<WarToken>> all = units->GetWarTokens();
    for (const Ref<WarToken>& enemy : all) {
        if (!enemy->IsEnemys())
            continue;
        WarScreen::LookAt(enemy->GetCurrentWarTile());
        game.Wait(1.0);
        for (const Ref<WarTile>& tile : enemy->GetCurrentWarTile()->GetAdjacentTiles(1)) {
            if (tile->GetCurrentToken())
                continue;
            const Ref<WarToken> attacker =
                units->CreateWarToken({.startingTileName = std::string(tile->TileName()),
                                       .unitType = typeFor(*tile),
                                       .allegiance = WarAllegiance::Player});
            Managers::Instance()->WarBattleManager()->StartBattle(attacker, enemy, false);
            game.Step(2);
            const Rectangle card =
                RectTransform::Of(Scenes::FindAll<TemplateBattle>().back()->Object()).WorldArea();
            for (const Ref<WarToken>& unit : all)
                EXPECT_FALSE(isHidden(unit, card))
                    << unit->GetCurrentWarTile()->TileName() << ", while " << tile->TileName() << " fights "
                    << enemy->GetCurrentWarTile()->TileName();
            attacker->Kill(false);
        }
    }
}

// Moved out from under a bar, it lay at a unit that had nothing to do with it.
TEST_F(WarPickingTest, TheFoldedCardOfABattleStaysAtItsPlace) {
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    const Ref<WarBattleManager> battles = Managers::Instance()->WarBattleManager();
    battles->StartBattle(Tile("Stenna Fields")->GetCurrentToken(), Tile("Mill Hill")->GetCurrentToken(),
                         false);
    battles->SetHoveredBattle(nullptr);
    int seen = 0;
    for (const char* tile : {"Stenna", "Lantern Head", "Marsh", "Junction"}) {
        WarScreen::LookAt(Tile(tile));
        game.Wait(1.5);
        const TemplateBattle* card = Scenes::FindAll<TemplateBattle>().back();
        if (card->Object().Get<CanvasGroup>()->Opacity() == 0.0f)
            continue;
        const Rectangle area = RectTransform::Of(card->Object()).WorldArea();
        const glm::vec2 place = Camera::Main()->ToScreen(card->PlaceOnMap().value());
        const glm::vec2 edge(2.0f);
        EXPECT_TRUE((Rectangle{area.low - edge, area.high + edge}.Contains(place))) << tile;
        ++seen;
    }
    EXPECT_GT(seen, 0);
}

// Whoever wanted to compare them saw one.
TEST_F(WarPickingTest, AnOrderHidesTheNumbersOfNeitherUnit) {
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    for (const auto& [unit, target] :
         {std::pair("Stenna Fields", "Mill Hill"), {"Lantern Head", "Lower Teeth"}}) {
        Managers::Instance()->WarTokenManager()->DeselectAllTokens();
        Press(unit, 0.05);
        ASSERT_EQ(Selected(), unit);
        Send(Control::MousePosition, PixelOf(target));
        game.Wait(0.5);
        SceneObject& order = *Panels::Instance()->WarActionHoverPanel()->Object().Find("Shown");
        ASSERT_TRUE(order.IsActiveInTree());
        int count = 0;
        for (const TemplateWarTokenUnitStats* plate : Scenes::FindAll<TemplateWarTokenUnitStats>()) {
            const CanvasGroup* group = plate->Object().Get<CanvasGroup>();
            if (!plate->GetWarToken() || !group || group->Opacity() == 0.0f)
                continue;
            EXPECT_TRUE(RectTransform::Of(plate->Object())
                            .WorldArea()
                            .Common(RectTransform::Of(order).WorldArea())
                            .IsEmpty())
                << plate->GetWarToken()->GetCurrentWarTile()->TileName() << ", while " << unit << " attacks";
            ++count;
        }
        EXPECT_GT(count, 0);
    }
}

// Half of "Hold Refund" lay under the banner, or under the list.
TEST_F(WarPickingTest, AnOrderCanBeReadAtTheEdgesOfTheMap) {
    War().SetWarState(WarFlowManager::WarState::InitialDeployment);
    WarDeployment::DeployToken(WarConfiguration::Instance()->FindUnitType("Army_Cruiser"),
                               Tile("Outer Roads"));
    Panels::Instance()->WarDeploymentPanel()->Setup();
    for (const char* middle : {"West Cliffs", "Lantern Head"}) {
        SCOPED_TRACE(middle);
        WarScreen::LookAt(Tile(middle));
        game.Wait(2.0);
        Send(Control::MousePosition, PixelOf("Outer Roads"));
        game.Wait(0.5);
        SceneObject& order = *Panels::Instance()->WarActionHoverPanel()->Object().Find("Shown");
        ASSERT_TRUE(order.IsActiveInTree());
        const Rectangle area = RectTransform::Of(order).WorldArea();
        EXPECT_FALSE(MapEdge::Covers(area.low + 2.0f));
        EXPECT_FALSE(MapEdge::Covers(area.high - 2.0f));
        const Rectangle list =
            RectTransform::Of(Panels::Instance()->WarDeploymentPanel()->Object()).WorldArea();
        EXPECT_GT(area.low.x, list.high.x - 2.0f);
    }
}

// The button goes once it is pressed, and a hand never lies quite still: the map slid away under it.
TEST_F(WarPickingTest, AMouseThatRestsWhereItPressedAButtonMovesNoMap) {
    const glm::vec2 lowerEdge(ScreenReader::Find("Reinforce").at(0).Middle().x, Screen::Size().y / 40);
    Send(Control::MousePosition, lowerEdge);
    game.Wait(0.1);
    Send(Control::MouseLeft, {1.0f, 0.0f});
    game.Wait(0.1);
    Send(Control::MouseLeft, {0.0f, 0.0f});
    game.Wait(2.0);
    ASSERT_TRUE(Panels::Instance()->WarDeploymentPanel()->IsShowing());
    const auto moveAndSee = [&](glm::vec2 way) {
        const glm::vec3 view = Camera::Main()->Transform().Position();
        Send(Control::MousePosition, lowerEdge + way);
        game.Wait(1.0);
        return glm::distance(Camera::Main()->Transform().Position(), view);
    };
    EXPECT_LT(moveAndSee({1.0f, -2.0f}), 0.001f);
    EXPECT_GT(moveAndSee({60.0f, 0.0f}), 0.01f);
}

// The cards of all who passed under the mouse flashed as each turn began: the map goes back to the player's
// view.
TEST_F(WarPickingTest, NobodyIsPointedAtWhoPasses) {
    const auto pointed = [] { return Managers::Instance()->WarTileManager()->GetHoveredWarTile(); };
    const glm::vec2 middle = Screen::Size() / 2;
    Send(Control::MousePosition, middle);
    WarScreen::LookAt(Tile("Lower Teeth"));
    game.Wait(2.0);
    EXPECT_EQ(pointed(), Tile("Lower Teeth"));
    WarScreen::LookAt(Tile("Railhead"));
    for (int i = 0; i < 30; ++i) {
        Send(Control::MousePosition, middle + static_cast<float>(i % 2)); // no hand lies still
        game.Step();
        EXPECT_TRUE(!pointed() || pointed() == Tile("Lower Teeth")) << pointed()->TileName();
    }
    game.Wait(2.0);
    EXPECT_EQ(pointed(), Tile("Railhead"));

    // Who presses means whoever lies there, also with a quick click.
    WarScreen::LookAt(Tile("Lower Teeth"));
    game.Step(6);
    EXPECT_FALSE(pointed());
    Send(Control::MouseLeft, {1.0f, 0.0f});
    Send(Control::MouseLeft, {0.0f, 0.0f});
    game.Step();
    EXPECT_TRUE(pointed());
}

// It slid back to where the player had been before, though nobody had gone back.
TEST_F(WarPickingTest, TheViewStaysWhereNobodyWasPlaced) {
    WarScreen::LookAt(Tile("Merrowick"));
    game.Wait(1.5);
    Panels::Instance()->WarPlayerActionsPanel()->OnReinforcementButtonClick();
    game.Wait(1.5);
    const glm::vec3 view = Camera::Main()->Transform().Position();
    Panels::Instance()->WarDeploymentPanel()->OnDoneClick();
    game.Wait(1.5);
    EXPECT_LT(glm::distance(Camera::Main()->Transform().Position(), view), 0.001f);
}

// Its name plate lay over the new card as long as the pointer rested there.
TEST_F(WarPickingTest, ATownThatIsAttackedLosesItsPlate) {
    WarScreen::LookAt(Tile("Merrowick"));
    game.Wait(1.0);
    Send(Control::MousePosition, PixelOf("Merrowick"));
    game.Wait(0.5);
    const auto isPlateShown = [] {
        const auto plates =
            Panels::Instance()->WarTokenCityStatsPanel()->Object().GetInChildren<CanvasGroup>();
        return std::ranges::any_of(plates, [](const CanvasGroup* plate) {
            return plate->Object().Get<TemplateWarTokenCityStats>() && plate->Opacity() > 0.0f;
        });
    };
    EXPECT_TRUE(isPlateShown());
    const Ref<WarToken> attacker = Managers::Instance()->WarTokenManager()->CreateWarToken(
        {.startingTileName = "South Fields",
         .unitType = WarConfiguration::Instance()->FindUnitType("Army_Infantry"),
         .allegiance = WarAllegiance::Player});
    Managers::Instance()->WarBattleManager()->StartBattle(attacker, Tile("Merrowick")->GetCurrentToken(),
                                                          false);
    game.Wait(0.5);
    EXPECT_TRUE(IsAttacked("Merrowick"));
    EXPECT_FALSE(isPlateShown());
}

// What an event had played went on until the phase was over.
TEST_F(WarPickingTest, TheWarsMusicComesBackAfterAnEvent) {
    War().SetIsWarFlowPaused(true);
    Managers::Instance()->AudioManager()->PlayMusic("talk_calm");
    WarRequests::GoOn();
    game.Wait(1.0);
    std::vector<std::string> playing;
    for (const TemplateAudioSource* source : Scenes::FindAll<TemplateAudioSource>())
        if (source->GetAudioSource()->IsPlaying())
            playing.push_back(source->GetAudioSource()->Clip()->Name());
    EXPECT_EQ(playing, std::vector<std::string>{"war_loop"});
}
