#include "flow/WarRequests.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/WarProductionPanelData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "support/VexlaEvening.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/menus/options/OptionsManager.h"
#include "war/WarConfiguration.h"
#include "war/WarFixture.h"
#include "war/ui/TemplateInTrainingUnit.h"
#include "war/ui/TemplateProductionUnit.h"
#include "war/ui/WarProductionPanel.h"
#include "war/units/NationsArmy.h"

namespace {

using State = TemplateProductionUnit::ProductionUnitState;

class WarProductionTest : public WarFixture {
protected:
    void SetUp() override {
        WarFixture::SetUp();
        OpenYard();
    }

    void OpenYard() {
        SceneFile::BuildText(R"(<Object name="Yard"> <Include file="panels/War Production.xml"/>
            <Object name="Stillness"> <CanvasGroup/> <FocusablePanelComponent/> <Stillness/> </Object> </Object>)",
                             "yard")
            .Awaken();
        Panels::Instance()->AcquireReferences();
        Yard().Setup(ArticyDataManager::WarProductionPanelData().front());
        Yard().Show();
        Wait(1.0);
    }

    static WarProductionPanel& Yard() { return *Panels::Instance()->WarProductionPanel(); }
    static Ref<WarUnitTypeData> Type(const std::string& name) {
        return WarConfiguration::Instance()->FindUnitType(name);
    }
    static int Stock(const std::string& kind) {
        return DialogueState::ReadVariable("VexlaDLCArmy.Stock" + kind).AsInt();
    }
    // As the player does it, so nothing happens where the row is closed.
    static void Click(const std::string& unitName, int times = 1) {
        for (int i = 0; i < times; ++i)
            RowOf(unitName)->OnProductionUnitClicked();
    }
    static TemplateProductionUnit* RowOf(const std::string& unitName) {
        for (TemplateProductionUnit* row : Scenes::FindAll<TemplateProductionUnit>())
            if (row->Object().Find("Texts/Title/Name")->Get<Text>()->GetText() == unitName)
                return row;
        throw std::runtime_error("no row for " + unitName);
    }
    static std::string Queue() {
        return Yard()
            .Object()
            .Find("Sheet/Columns/Training/Scroll View/Column/Heading/Count")
            ->Get<Text>()
            ->GetText();
    }
    static Button& TrainButton() {
        return *Yard().Object().Find("Sheet/Columns/Training/Scroll View/Column/Train")->Get<Button>();
    }
    void Answer(bool isYes) {
        Wait(1.0);
        const Ref<ConfirmationPanel> prompt = Panels::Instance()->ConfirmationPanel();
        ASSERT_TRUE(prompt->CurrentPanelData());
        const auto answer = prompt->CurrentPanelData()->Answers()[isYes ? 1 : 0].action;
        prompt->NextConfirmationPanelOrHide();
        if (answer)
            answer();
        Wait(2.0);
    }
};

} // namespace

TEST_F(WarProductionTest, AnOrderIsPaidForAndStandsReadyInTheNextTurn) {
    const int before = Type("Army_Infantry")->UnitTotalCount();
    Click("Infantry", 2);
    EXPECT_EQ(Stock("Manpower"), 8) << "paid before it was ordered";
    EXPECT_EQ(Type("Army_Infantry")->UnitInTrainingCount(), 0) << "a save would have it for nothing";
    Yard().OnTrainButtonClick();
    Answer(true);
    EXPECT_EQ(Stock("Manpower"), 4);
    EXPECT_EQ(Stock("Equipment"), 4);
    EXPECT_EQ(Type("Army_Infantry")->UnitInTrainingCount(), 2);
    EXPECT_EQ(DialogueState::ReadVariable("VexlaDLCArmy.AllInTraining").AsInt(), 2);
    EXPECT_FALSE(Yard().IsShowing());

    Quit(); // and the evening after it
    Start();
    Enter("Vexla", [] { Saves().LoadSaveFile(Saves().ActiveSaveFile()); });
    OpenYard();
    EXPECT_EQ(Stock("Manpower"), 4);
    NationsArmy::AddInTrainingUnitToTotalUnitOnTurnEnd();
    EXPECT_EQ(Type("Army_Infantry")->UnitTotalCount(), before + 2);
    EXPECT_EQ(Type("Army_Infantry")->UnitInTrainingCount(), 0);
}

TEST_F(WarProductionTest, WishesWaitBehindOtherPanelsAndCostNothing) {
    Click("Infantry");
    Yard().Setup();
    EXPECT_EQ(Queue(), "1/8");
    Yard().Hide(); // as others do that open
    EXPECT_EQ(Stock("Manpower"), 8);
    Yard().Show();
    EXPECT_EQ(Queue(), "1/8");
    EXPECT_TRUE(TrainButton().CanInteract());
    DialogueState::WriteVariable("VexlaDLCArmy.StockManpower", 1); // it takes two
    Yard().Setup();
    EXPECT_EQ(Queue(), "0/8") << "the rest would be owed";
    EXPECT_FALSE(TrainButton().CanInteract());
}

// They stood in the queue, and never came.
TEST_F(WarProductionTest, TheNextTurnHasWhoeverStoodInTheQueue) {
    const int before = Type("Army_Infantry")->UnitTotalCount();
    Click("Infantry", 2);
    Yard().Hide();
    WarRequests::TrainUnits();
    EXPECT_EQ(Stock("Manpower"), 4);
    EXPECT_EQ(Type("Army_Infantry")->UnitTotalCount(), before + 2);
}

// Nobody was trained where the story had taken from what was set aside, and the queue went on saying so.
TEST_F(WarProductionTest, WhoCanStillBePaidForIsTrained) {
    const int before = Type("Army_Infantry")->UnitTotalCount();
    Click("Infantry", 2);
    Yard().Hide();
    DialogueState::WriteVariable("VexlaDLCArmy.StockManpower", 3);
    WarRequests::TrainUnits();
    EXPECT_EQ(Stock("Manpower"), 1);
    EXPECT_EQ(Type("Army_Infantry")->UnitTotalCount(), before + 1);
    Yard().Setup();
    EXPECT_EQ(Queue(), "0/8");
}

TEST_F(WarProductionTest, ClosingAsksBeforeItForgets) {
    Yard().OnCloseButtonClick();
    EXPECT_FALSE(Yard().IsShowing()) << "there was nothing to ask";
    Yard().Show();
    Click("Infantry");
    Yard().OnCloseButtonClick();
    Answer(false);
    EXPECT_TRUE(Yard().IsShowing());
    EXPECT_EQ(Queue(), "1/8");
    Yard().OnTrainButtonClick();
    Wait(1.0);
    Panels::Instance()->ConfirmationPanel()->OnCloseButtonClick(); // neither "No" nor "Yes"
    Wait(1.0);
    Yard().OnTrainButtonClick();
    Answer(false);
    Yard().OnCloseButtonClick();
    Answer(true);
    EXPECT_FALSE(Yard().IsShowing());
    Yard().Show();
    EXPECT_EQ(Queue(), "0/8");
}

// The frame went to the list, and the next press trained somebody.
TEST_F(WarProductionTest, WhoTakesOneOutGoesOnWithTheNext) {
    Click("Infantry", 3);
    Scenes::FindAll<TemplateInTrainingUnit>().back()->Object().Get<Button>()->Select();
    for (const char* left : {"2/8", "1/8", "0/8"}) {
        auto* unit = Selection::Current()->Get<TemplateInTrainingUnit>();
        ASSERT_TRUE(unit);
        unit->OnInTrainingUnitClicked();
        Wait(0.5);
        EXPECT_EQ(Queue(), left);
    }
}

TEST_F(WarProductionTest, RowsSayWhyNothingCanBeTrained) {
    const auto stateOf = [](const char* unitName) { return RowOf(unitName)->GetProductionUnitState(); };
    EXPECT_EQ(stateOf("Infantry"), State::Purchasable);
    EXPECT_EQ(stateOf("Bomber"), State::NotEnoughResources);
    EXPECT_EQ(stateOf("Cruiser"), State::SpecialUnit);
    Click("Infantry", 9);
    EXPECT_EQ(Queue(), "4/8") << "there are people for four";
    EXPECT_EQ(stateOf("Infantry"), State::NotEnoughResources);
    Scenes::FindAll<TemplateInTrainingUnit>().back()->OnInTrainingUnitClicked();
    EXPECT_EQ(stateOf("Infantry"), State::Purchasable);

    Yard().Hide();
    DialogueState::WriteVariable("VexlaDLCArmy.StockManpower", 90);
    DialogueState::WriteVariable("VexlaDLCArmy.StockEquipment", 90);
    Yard().Show();
    Click("Infantry", 9);
    EXPECT_EQ(Queue(), "8/8");
    EXPECT_EQ(stateOf("Infantry"), State::TrainingCapReached);
}

TEST_F(WarProductionTest, AnOperationComesFirst) {
    Yard().Hide();
    BeginFirstPhase();
    Yard().Show();
    EXPECT_FALSE(Yard().IsShowing());
}

TEST(WarYardTest, UnitsAreOrderedWithAGamepadAlone) {
    TestGame game;
    game.Start({});
    EnterVexla(game);
    game.Pad("north"); // the pause menu comes with another device
    game.Wait(1.0);
    game.Pad("east");
    game.Wait(1.5);
    Panels::Instance()->WarProductionPanel()->Show();
    game.Wait(1.0);
    game.Choose("Infantry");
    game.Choose("Marines");
    game.Pad("south"); // the same once more
    game.Expect("3/8");
    game.Choose("Train");
    game.Wait(1.0);
    game.Choose("Yes");
    game.Wait(3.0);
    game.ExpectNo("The yard at Marrin");
    EXPECT_EQ(WarConfiguration::Instance()->FindUnitType("Corvane_Marines")->UnitInTrainingCount(), 2);
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// It stayed where it had been scrolled to, and the frame lay out of sight.
TEST(WarYardTest, OpenedAgainItBeginsAtItsTop) {
    TestGame game;
    game.Start({});
    EnterVexla(game);
    game.Pad("north"); // the pause menu comes with another device
    game.Wait(1.0);
    game.Pad("east");
    game.Wait(1.5);
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    WarProductionPanel& yard = *Panels::Instance()->WarProductionPanel();
    yard.Show();
    game.Wait(1.0);
    const std::vector<ScrollView*> views = yard.Object().GetInChildren<ScrollView>();
    const SceneObject* const first = Selection::Current();
    for (ScrollView* view : views)
        view->SetVerticalPosition(0.0f);
    ASSERT_FALSE(views.front()->Shows(*Selection::Current()));
    yard.Hide();
    game.Wait(1.0);
    yard.Show();
    game.Wait(1.0);
    for (const ScrollView* view : views)
        EXPECT_EQ(view->VerticalPosition(), 1.0f);
    EXPECT_EQ(Selection::Current(), first);
}
