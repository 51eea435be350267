#include "narrative/ArticyDataManager.h"

#include "narrative/StoryFixture.h"
#include "narrative/records/flow/AppBundleData.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConditionalInstructionData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/map/MapLayerData.h"
#include "narrative/records/reading/NewsData.h"

static const std::string storyPacks = R"(
    <AppBundle name="BaseGame" IsIncluded="True" IncludedVariableSets="BaseGame; Shared Support;"/>
    <AppBundle name="Islands" IncludedVariableSets="Islands"/>
    <StoryPack name="StoryPack_Main" EngineSceneName="Kastmoor"/>
    <StoryPack name="StoryPack_Vexla" EngineSceneName="Vexla"/>)";

static const std::string ofMain = R"( AppBundle="BaseGame" StoryPack_1="StoryPack_Main")";
static const std::string ofBoth = ofMain + R"( StoryPack_2="StoryPack_Vexla")";

class ArticyDataManagerTest : public StoryFixture {
protected:
    ArticyDataManagerTest() {
        ArticyDataManager::onCurrentStoryPackChanged.Add(
            [this](const Ref<StoryPackData>& storyPack) { changes += storyPack->nameInDatabase + " "; });
    }
    ~ArticyDataManagerTest() override { ArticyDataManager::onCurrentStoryPackChanged.RemoveAll(); }

    static void Begin(const std::string& story, const std::string& sceneName = "Kastmoor") {
        Load(storyPacks + story);
        ArticyDataManager::Initialize(sceneName);
    }

    template <typename Record>
    static std::string NamesOf(const std::vector<Ref<Record>>& records) {
        std::string names;
        for (const Ref<Record>& record : records)
            names += record->nameInDatabase + " ";
        return names;
    }

    std::string changes;
};

TEST_F(ArticyDataManagerTest, TheSceneChoosesTheStoryPack) {
    Begin("", "Vexla");
    EXPECT_EQ(changes, "StoryPack_Vexla ");

    // The records of a reload are other objects, so listeners must hear of them.
    const Ref<StoryPackData> before = ArticyDataManager::CurrentStoryPackData();
    ArticyDataManager::Initialize("Vexla");
    EXPECT_EQ(changes, "StoryPack_Vexla StoryPack_Vexla ");
    EXPECT_FALSE(ArticyDataManager::CurrentStoryPackData() == before);
    EXPECT_EQ(before->nameInDatabase, "StoryPack_Vexla");

    ArticyDataManager::SetCurrentStoryPackData(ArticyDataManager::CurrentStoryPackData());
    ArticyDataManager::Initialize("Boot");
    EXPECT_EQ(changes, "StoryPack_Vexla StoryPack_Vexla ");
    EXPECT_NE(messages.find("Trying to set Current Story Pack as null"), std::string::npos);

    StoryHost::Instance().isInMainMenu = [] { return true; };
    ArticyDataManager::Initialize("Main Menu");
    EXPECT_EQ(ArticyDataManager::CurrentStoryPackData()->nameInDatabase, "StoryPack_Main");
}

TEST_F(ArticyDataManagerTest, ListsHoldTheRecordsOfTheCurrentStoryPack) {
    Begin("<Bill name=\"Bread\"" + ofMain + "/><Bill name=\"Salt\"" + ofBoth + "/>" + R"(
        <Bill name="Loose" StoryPack_1="StoryPack_Main"/>
        <Bill name="Unknown" AppBundle="Nowhere" StoryPack_1="StoryPack_Main"/>
        <Bill name="LeftOut" AppBundle="Islands" StoryPack_1="StoryPack_Main"/>)");
    EXPECT_EQ(NamesOf(ArticyDataManager::BillsData()), "Bread Salt ");
    ArticyDataManager::SetCurrentStoryPackData(ArticyDataManager::StoryPackData().back());
    EXPECT_EQ(NamesOf(ArticyDataManager::BillsData()), "Salt ");
    EXPECT_EQ(NamesOf(ArticyDataManager::AllBillsData()), "Bread Salt Loose Unknown LeftOut ");
    EXPECT_EQ(ArticyDataManager::GetIncludedVariableSetNames(),
              (std::vector<std::string>{"BaseGame", "SharedSupport"}));
}

TEST_F(ArticyDataManagerTest, TheLatestNewsComeFirst) {
    Begin("<News name=\"A\" Index=\"1\"" + ofMain + "/><News name=\"B\" Index=\"2\"" + ofMain +
          "/><News name=\"C\" Index=\"1\"" + ofMain + "/>");
    EXPECT_EQ(NamesOf(ArticyDataManager::NewsData()), "B A C ");
    ArticyDataManager::NewsData().back()->SetIndex(3);
    EXPECT_EQ(NamesOf(ArticyDataManager::NewsData()), "C B A ");
}

TEST_F(ArticyDataManagerTest, RulesRunWhenTheyAreDue) {
    const auto rule = [](const std::string& name, const std::string& fields) {
        return "<ConditionalInstruction name=\"" + name + "\" " + fields + ofMain +
               " Instruction_1='Test.Log = Test.Log .. \"" + name + " \"'/>";
    };
    Begin(R"(<variables set="Test"><text name="Log"/><flag name="IsOn"/></variables>)" +
          rule("fragment", R"(CheckPerStoryFragment="True")") + rule("step", R"(CheckPerStep="True")") +
          rule("turn", R"(CheckPerTurn="True")") + rule("urgent", R"(CheckPerTurn="True" Priority="5")") +
          rule("dated", R"(CheckOnTurnNo="2" CheckOnStepNo="3")") + rule("undated", R"(CheckOnTurnNo="2")") +
          rule("once", R"(CheckPerStep="True" CheckPerTurn="True" IsOneTime="True")") +
          rule("never", R"(CheckPerTurn="True" Condition_1="Test.IsOn")"));

    const struct {
        GameFlowAction action;
        int turnNo;
        int stepNo;
        const char* ran;
    } moments[] = {
        {GameFlowAction::StoryFragmentEnd, 2, 3, "fragment "},
        {GameFlowAction::StepEnd, 2, 3, "step dated once "},
        {GameFlowAction::StepEnd, 2, 0, "step "},
        {GameFlowAction::TurnEnd, 2, 3, "urgent turn dated "},
        {static_cast<GameFlowAction>(3), 2, 3, ""},
    };
    for (const auto& [action, turnNo, stepNo, ran] : moments) {
        DialogueState::WriteVariable("Test.Log", "");
        ArticyDataManager::EvaluateConditionalInstructions(action, turnNo, stepNo);
        EXPECT_EQ(DialogueState::ReadVariable("Test.Log").AsText(), ran);
    }
    EXPECT_EQ(updates, std::vector<std::string>{"once.IsDone=True"});
}

TEST_F(ArticyDataManagerTest, APairSeesWhatThePairsBeforeItChanged) {
    Begin(R"(<variables set="Test"><number name="Gold" value="1"/></variables>
        <ConditionalInstruction name="Tax" Instruction_1="Test.Gold = 2" Condition_2="Test.Gold == 2"
            Instruction_2="Test.Gold = 3")" +
          ofMain + "/>");
    ArticyDataManager::EvaluateConditionalInstruction(
        ArticyDataManager::ConditionalInstructionData().front());
    EXPECT_EQ(DialogueState::ReadVariable("Test.Gold"), DialogueValue(3));
}

TEST_F(ArticyDataManagerTest, WhatStoryPacksShareStartsAfresh) {
    Begin(
        R"(<variables set="SharedSupport"><number name="Gold" value="5"/><flag name="IsOn" value="true"/></variables>
             <variables set="BaseGame"><number name="Gold" value="5"/></variables>)" +
        ("<News name=\"Shared\" TurnNo=\"4\"" + ofBoth + "/><News name=\"Own\" TurnNo=\"4\"" + ofMain +
         "/>"));
    for (const char* name :
         {"SharedSupport.Gold", "SharedSupport.IsOn", "SharedSupport.Born", "BaseGame.Gold"})
        DialogueState::WriteVariable(name, 9);
    ArticyDataManager::ResetSharedData();
    EXPECT_EQ(DialogueState::ReadVariable("SharedSupport.Gold"), DialogueValue(5));
    EXPECT_EQ(DialogueState::ReadVariable("SharedSupport.IsOn"), DialogueValue(true));
    EXPECT_EQ(DialogueState::ReadVariable("SharedSupport.Born"), DialogueValue(9));
    EXPECT_EQ(DialogueState::ReadVariable("BaseGame.Gold"), DialogueValue(9));
    EXPECT_EQ(updates, std::vector<std::string>{"Shared.TurnNo=-1"});
}

TEST_F(ArticyDataManagerTest, AnUnreadableRecordKeepsTheLaterKindsAsTheyWere) {
    Begin("<Turn name=\"One\"/><MapLayer name=\"Rain\"" + ofMain + "/>");
    Load(storyPacks + "<Turn name=\"Two\"/><CityToken name=\"Ostwall\"/><MapLayer name=\"Snow\"" + ofMain +
         "/>");
    EXPECT_THROW(ArticyDataManager::Initialize("Vexla"), std::runtime_error);
    EXPECT_EQ(NamesOf(ArticyDataManager::TurnsData()), "Two ");
    EXPECT_EQ(NamesOf(ArticyDataManager::MapLayerData()), "Rain ");
    EXPECT_EQ(ArticyDataManager::CurrentStoryPackData()->nameInDatabase, "StoryPack_Main");
}
