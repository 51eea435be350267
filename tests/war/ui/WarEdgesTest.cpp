#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "war/WarConfiguration.h"
#include "war/WarFixture.h"
#include "war/operations/WarScreen.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/ui/WarHUDPanel.h"
#include "war/ui/WarInfoTextPanel.h"
#include "war/ui/WarPlayerActionsPanel.h"

namespace {

// The panels around the war map, in the first turn of the shipped operation.
class WarEdgesTest : public WarFixture {
protected:
    void SetUp() override {
        WarFixture::SetUp();
        edges = &SceneFile::BuildText(R"(<Object name="Edges">
                                           <Include file="panels/War Turn.xml"/>
                                           <Include file="panels/War Commands.xml"/>
                                           <Include file="panels/War Info.xml"/>
                                           <Include file="panels/War HUD.xml"/>
                                           <Include file="panels/War Deployment.xml"/>
                                         </Object>)",
                                      "edges");
        edges->Awaken();
        Panels::Instance()->AcquireReferences();
        Step();
        BeginFirstPhase();
        Step(2);
    }

    static WarPlayerActionsPanel& Commands() { return *Panels::Instance()->WarPlayerActionsPanel(); }
    static WarDeploymentPanel& Deployment() { return *Panels::Instance()->WarDeploymentPanel(); }
    static WarHUDPanel& HUD() { return *Panels::Instance()->WarHUDPanel(); }
    static WarInfoTextPanel& Info() { return *Panels::Instance()->WarInfoTextPanel(); }
    static WarFlowManager::WarState State() { return War().GetWarState(); }

    static int Infantry() {
        return WarConfiguration::Instance()->FindUnitType("Army_Infantry")->UnitTotalCount();
    }
    static void CallUp(const std::string& tile) {
        War().SetUnitTypeToDeploy(WarConfiguration::Instance()->FindUnitType("Army_Infantry"));
        Tile(tile)->OnTileCommitAction();
    }
    Toggle& Command(const std::string& name) {
        return *edges->Find("War Commands/Bar/Commands/" + name)->Get<Toggle>();
    }
    void Press(Control control) {
        GameManager::Instance()->SetInputType(GameManager::InputType::Gamepad);
        Input::Send({.time = Time::RealSeconds(), .control = control, .value = {1.0f, 0.0f}, .text = ""});
        Step();
        Input::Send({.time = Time::RealSeconds(), .control = control, .value = {0.0f, 0.0f}, .text = ""});
        Step();
    }

    SceneObject* edges = nullptr;
};

using WarState = WarFlowManager::WarState;

} // namespace

TEST_F(WarEdgesTest, ACancelledReinforcementTakesBackItsOwnUnitsOnly) {
    UnitOn("West Cliffs")->Kill(false);
    UnitOn("Lantern Head")->Kill(false);
    const int free = Infantry();
    const int points = War().GetCurrentActionPoints();
    const Ref<WarToken> standing = UnitOn("Stenna Fields");

    Commands().OnReinforcementButtonClick();
    CallUp("West Cliffs");
    CallUp("Lantern Head");
    War().SetUnitTypeToDeploy(nullptr);
    Tile("Lantern Head")->OnTileCommitAction(); // refunded: the other one's record must stay
    EXPECT_EQ(Infantry(), free - 1);
    Deployment().OnCancelReinforcementClick();

    EXPECT_FALSE(UnitOn("West Cliffs"));
    EXPECT_EQ(Infantry(), free);
    EXPECT_EQ(War().GetCurrentActionPoints(), points) << "nobody came";
    EXPECT_EQ(State(), WarState::Operation);

    Commands().OnReinforcementButtonClick();
    CallUp("West Cliffs");
    Deployment().OnDoneClick();
    Commands().OnReinforcementButtonClick();
    Deployment().OnCancelReinforcementClick();
    EXPECT_TRUE(UnitOn("West Cliffs")) << "it came with the reinforcement before";
    EXPECT_EQ(UnitOn("Stenna Fields"), standing);
}

// Taps did nothing, and nothing said why.
TEST_F(WarEdgesTest, ReinforcementsWithoutRoomAreTold) {
    EXPECT_FALSE(Info().IsShowing()) << "nobody is called up";
    Commands().OnReinforcementButtonClick();
    EXPECT_TRUE(Info().IsShowing());
    Deployment().OnCancelReinforcementClick();
    EXPECT_FALSE(Info().IsShowing());
    UnitOn("West Cliffs")->Kill(false);
    Commands().OnReinforcementButtonClick();
    EXPECT_FALSE(Info().IsShowing());
    CallUp("West Cliffs");
    EXPECT_TRUE(Info().IsShowing());

    // Of a ship only the sea is told: land, free or not, doesn't help it.
    const Ref<WarUnitTypeData> ship = WarConfiguration::Instance()->FindUnitType("Army_Gunboat");
    UnitOn("West Cliffs")->Kill(false);
    Deployment().OnDeploymentUnitSelected(ship);
    EXPECT_TRUE(Info().IsShowing());
    EXPECT_EQ(Info().Object().GetInChildren<Text>().front()->GetText(), "No anchorage is free.");
    UnitOn("Stenna Roads")->Kill(false);
    Deployment().OnDeploymentUnitSelected(ship);
    EXPECT_FALSE(Info().IsShowing());
}

TEST_F(WarEdgesTest, CommandsComeBackOnlyWhilePointsAreLeft) {
    UnitOn("West Cliffs")->Kill(false);
    War().SpendActionPoints(War().GetCurrentActionPoints() - 1);
    Commands().OnReinforcementButtonClick();
    EXPECT_FALSE(Commands().IsShowing());
    CallUp("West Cliffs");
    Deployment().OnDoneClick();
    EXPECT_TRUE(War().IsOutOfActionPoints());
    EXPECT_FALSE(Commands().IsShowing()) << "air strikes would cost nothing";
    EXPECT_TRUE(Info().IsShowing()) << "it says why only one button is left";

    EndTurn();
    EXPECT_TRUE(Commands().IsShowing());
    EXPECT_FALSE(Info().IsShowing());
}

TEST_F(WarEdgesTest, OneCommandIsArmedAtATime) {
    Tile("Stenna Fields")->OnTileCommitAction();
    ASSERT_TRUE(Units().IsAnyTokenSelected());
    Command("Air Strike").SetValue(true);
    EXPECT_TRUE(Units().IsInBombingMode());
    EXPECT_FALSE(Units().IsAnyTokenSelected());

    Command("Paratroopers").SetValue(true);
    EXPECT_TRUE(Units().IsInParatrooperMode());
    EXPECT_FALSE(Units().IsInBombingMode());
    EXPECT_FALSE(Command("Air Strike").Value());

    Units().EndAllModes(); // as a right click does
    EXPECT_FALSE(Command("Paratroopers").Value());

    Command("Air Strike").SetValue(true);
    Commands().OnReinforcementButtonClick();
    EXPECT_FALSE(Units().IsInAnyMode()) << "the map would keep its colours";
}

// Their button is only there for fingers: a mouse could never put them away.
TEST_F(WarEdgesTest, TheNumbersGoWithTheirButton) {
    GameManager::Instance()->SetInputType(GameManager::InputType::Touch);
    Command("Numbers").SetValue(true);
    GameManager::Instance()->SetInputType(GameManager::InputType::MouseKeyboard);
    EXPECT_FALSE(Command("Numbers").Value());
}

TEST_F(WarEdgesTest, ARestingCommandSaysForHowLong) {
    War().StartPlayerAirStrikeCooldown();
    const int turns = War().CurrentAirStrikeCooldown();
    ASSERT_GT(turns, 0);
    const SceneObject& strike = Command("Air Strike").Object();
    EXPECT_FALSE(Command("Air Strike").CanInteract());
    EXPECT_EQ(strike.Find("Cooldown/Turns")->Get<Text>()->GetText(), std::to_string(turns));
    EXPECT_EQ(strike.Find("Note/Wait")->Get<Text>()->GetText(),
              "Cooldown remaining: " + std::to_string(turns));
    for (int i = 0; i < turns; ++i)
        War().CountDownCooldowns();
    EXPECT_TRUE(Command("Air Strike").CanInteract());
    EXPECT_FALSE(strike.Find("Cooldown")->IsActive());
}

// Nothing is selected that could dig in, and nothing said so.
TEST_F(WarEdgesTest, ACommandThatTheGamepadCantGiveIsExplained) {
    const SceneObject* note = edges->Find("War Commands/Bar/Commands/Fortify/Note");
    ASSERT_FALSE(note->IsActive());
    Press(Control::WestButton);
    EXPECT_TRUE(note->IsActive());
}

// Flak covers all that is empty on the ballroom floor; one shore is open.
TEST_F(WarEdgesTest, ACommandWithoutATargetSaysSo) {
    Begin("Vexla_Exercise");
    const auto isInVain = [this](const std::string& name) {
        Command(name).SetValue(true);
        return Command(name).Object().Find("Note/Wait")->IsActiveInTree();
    };
    EXPECT_TRUE(isInVain("Paratroopers"));
    EXPECT_FALSE(isInVain("Naval Invasion"));
}

TEST_F(WarEdgesTest, TheGamepadRestsWhileTheEnemyMoves) {
    Press(Control::RightShoulder); // to the reinforcements
    const SceneObject* note = edges->Find("War Commands/Bar/Commands/Reinforcements/Note");
    ASSERT_TRUE(note->IsActive());
    WarScreen::ShowEnemysTurn();
    EXPECT_FALSE(note->IsActive()) << "it would shine over the darkened map";
    Press(Control::WestButton);
    EXPECT_EQ(State(), WarState::Operation);
    WarScreen::ShowPlayersTurn();
    Press(Control::WestButton);
    EXPECT_EQ(State(), WarState::Reinforcement);
}

// The button that ends the phase comes with a press, and may be the next to hear it.
TEST_F(WarEdgesTest, OnePressEndsTheLastTurnButNotThePhase) {
    SceneFile::BuildText(R"(<Object name="Late"> <Include file="panels/End Turn.xml"/> </Object>)", "late")
        .Awaken();
    Panels::Instance()->AcquireReferences();
    while (War().GetCurrentWarTurn() < WarConfiguration::Instance()->phaseWarTurnLimit)
        War().CountTurn();
    War().SpendActionPoints(War().GetCurrentActionPoints());
    Press(Control::NorthButton);
    Step(10);
    EXPECT_TRUE(War().IsShowingEndWarFragmentButton());
    EXPECT_TRUE(Info().IsShowing()) << "why all other buttons are gone";
    Press(Control::NorthButton);
    EXPECT_FALSE(War().IsShowingEndWarFragmentButton());
}

// The exercise could be begun anew by all but a gamepad.
TEST_F(WarEdgesTest, AGamepadBeginsTheExerciseAnew) {
    const Ref<ConfirmationPanel> prompt = Panels::Instance()->ConfirmationPanel();
    Press(Control::LeftStickPress);
    EXPECT_FALSE(prompt->CurrentPanelData()) << "this is no exercise";
    Begin("Vexla_Exercise");
    Press(Control::LeftStickPress);
    EXPECT_TRUE(prompt->CurrentPanelData());
}

TEST_F(WarEdgesTest, WhatScriptsLockIsFreeInTheNextFragment) {
    ArticyLuaHelper::Run("DisableOperationEndTurn()");
    ArticyLuaHelper::Run("DisableWarActionsPanel()");
    EXPECT_FALSE(HUD().IsInteractable());
    Press(Control::RightShoulder);
    Press(Control::WestButton);
    EXPECT_EQ(State(), WarState::Operation);

    War().onEndWarFragment.Raise();
    War().onEndWarFragment.Raise();
    WarScreen::ShowPlayersTurn();
    EXPECT_TRUE(HUD().IsInteractable());
    Press(Control::RightShoulder);
    Press(Control::WestButton);
    EXPECT_EQ(State(), WarState::Reinforcement) << "each press moves the highlight by one";
}

TEST_F(WarEdgesTest, TheFrontlineMustBeHeldBeforeTheOperationBegins) {
    War().SetWarState(WarState::InitialDeployment);
    Deployment().Setup();
    EXPECT_FALSE(HUD().IsInteractable()) << "for a frame, whatever stands there";
    Step(2);
    EXPECT_TRUE(HUD().IsInteractable());

    UnitOn("Lantern Head")->Kill(false);
    Deployment().OnTokenRefunded();
    Step(2);
    EXPECT_FALSE(HUD().IsInteractable());
    EXPECT_TRUE(Info().IsShowing());
}

// Whoever hammers on a gamepad, through prompts and the enemy's moves, is asked once and loses no turn by it.
TEST_F(WarEdgesTest, EachTurnOfThePlayersIsEndedOnce) {
    constexpr Control hammered[] = {Control::NorthButton, Control::WestButton, Control::NorthButton,
                                    Control::RightShoulder, Control::EastButton};
    const Ref<ConfirmationPanel> prompt = Panels::Instance()->ConfirmationPanel();
    int answers = 0;
    for (int i = 0; i < 400 && !War().IsShowingEndWarFragmentButton(); ++i) {
        Press(hammered[i % std::size(hammered)]);
        Step(1, 0.5);
        const Ref<ConfirmationPanel::BaseConfirmationPanelData> question = prompt->CurrentPanelData();
        if (!question || i % 7 != 0)
            continue;
        prompt->NextConfirmationPanelOrHide();
        EXPECT_FALSE(prompt->CurrentPanelData()) << "the same question waited behind it";
        question->Answers().back().action();
        ++answers;
        EXPECT_LE(War().GetCurrentWarTurn(), answers + 1);
    }
    EXPECT_GT(answers, 2);
}
