#include "flow/GameFlowManager.h"
#include "map/MapFixture.h"
#include "map/things/CollectionItem.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/hud/ReminderPanelData.h"
#include "narrative/records/hud/ReminderPanelSegmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/input/Input.h"
#include "platform/scene/Time.h"
#include "platform/ui/Chart.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/FragmentsFixture.h"
#include "ui/story/ReportPanel.h"
#include "ui/story/details/Demographics.h"
#include "ui/story/details/GraphPanel.h"
#include "ui/story/details/ReminderPanel.h"

namespace {

constexpr const char* papers = R"xml(
    <variables set="Book"> <text name="Coal" value="3,3,5,,x,5,9"/> <number name="Low" value="4"/> </variables>
    <GraphPanel name="Coal" AppBundle="Base" StoryPack_1="StoryPack_Main" PanelTitle="The coal" MainVariable="Game.Gold" HistoricalDataVariable="Book.Coal"
        DangerThresholdVariable="Book.Low"/>
    <ReminderPanel name="Owed" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="What is owed"> <slot Segment="Wages"/> <slot Segment="Silence"/> </ReminderPanel>
    <ReminderPanel name="Lent" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="What is lent"/>
    <ReminderPanelSegment name="Wages" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="To the men" IsNotificationActive="True">
        <slot Condition="Game.Gold == 5" SegmentText="Five."/> <slot Condition="Game.Gold == 4" SegmentText="All {Game.Gold} of them."/>
        <slot Condition="true" SegmentText="Something."/> </ReminderPanelSegment>
    <ReminderPanelSegment name="Silence" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="To nobody"> <slot Condition="false" SegmentText="No."/> </ReminderPanelSegment>
    <Report name="Lamp" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedToken="Nowhere" TurnNo="1" Title="The lamp" Description="It burns."/>)xml";

using DetailsTest = FragmentsFixture;
using WaitingReportsTest = MapFixture;

CountryDetailsDemographicData ChartOf(const std::vector<double>& values) {
    CountryDetailsDemographicData chart;
    for (const double value : values)
        chart.countryDetailsDemographicProperties.demographicValues.push_back({"", value});
    return chart;
}

} // namespace

TEST_F(DetailsTest, SharesAreAWholeTogether) {
    const auto sharesOf = [](const std::vector<double>& values) {
        std::vector<float> shares;
        for (const Demographics::Share& share : Demographics::SharesOf(ChartOf(values)))
            shares.push_back(share.percentage);
        return shares;
    };
    EXPECT_EQ(sharesOf({33, 37}), (std::vector<float>{47.1f, 52.9f}));
    const std::vector<float> thirds = sharesOf({1, 1, 1});
    ASSERT_EQ(thirds.size(), 3u);
    EXPECT_FLOAT_EQ(thirds[0], 33.3f);
    EXPECT_FLOAT_EQ(thirds[2], 33.4f);
    EXPECT_TRUE(sharesOf({0, 0}).empty());
}

TEST_F(DetailsTest, AHistoryShowsItsChangesAndItsLimit) {
    Tell(papers);
    const Ref<GraphPanel> panel = Panels::Instance()->GraphPanel();
    panel->Setup(ArticyDataManager::GraphPanelData().front());
    const Chart& chart = *panel->Object().GetInChildren<Chart>().front();
    EXPECT_EQ(chart.categories, (std::vector<std::string>{"t-2", "t-1", "t"}));
    ASSERT_EQ(chart.series.size(), 2u);
    EXPECT_EQ(chart.series[0].points, (std::vector<float>{3, 5, 9}));
    EXPECT_EQ(chart.series[1].points, (std::vector<float>{4, 4, 4}));
}

// A reminder opened over another one once left that one's marks on.
TEST_F(DetailsTest, WhatWasRemindedOfIsNoNewsAnyMore) {
    Tell(papers);
    const Ref<ReminderPanel> panel = Panels::Instance()->ReminderPanel();
    panel->ShowRecord(ArticyDataManager::Find<ReminderPanelData>("Owed"));
    game.Wait(1.0);
    game.Expect("All 4 of them.");
    game.ExpectNo("To nobody");
    const auto wages = ArticyDataManager::Find<ReminderPanelSegmentData>("Wages");
    EXPECT_TRUE(wages->IsNotificationActive());
    panel->ShowRecord(ArticyDataManager::Find<ReminderPanelData>("Lent"));
    EXPECT_FALSE(wages->IsNotificationActive());
    EXPECT_EQ(panel->ShownRecord(), ArticyDataManager::Find<ReminderPanelData>("Lent"));
}

TEST_F(DetailsTest, ScriptsMayWriteADecimalComma) {
    Tell(
        R"xml(<CountryDetailsDemographic name="Coal" AppBundle="Base" StoryPack_1="StoryPack_Main"> <slot Name="Mills" Value="3"/>
        </CountryDetailsDemographic>)xml");
    ArticyLuaHelper::Run(R"(UpdateDemographicsValue("Coal", "Mills", "12,5"))");
    Flow().OnNextStoryFragmentEnd();
    EXPECT_EQ(ArticyDataManager::CountryDetailsDemographicData()
                  .front()
                  ->DemographicValues()
                  .front()
                  .demographicValue,
              12.5);
}

// It opened an empty one, whose "Codex" did nothing.
TEST_F(DetailsTest, AFlagOpensNoYearbookWhereThereIsNone) {
    Tell(papers);
    CollectionItem& flag = *game.Build(R"xml(<Object name="Flag">
      <CollectionItem collectionItemType="UITrigger" collectionItemInteractionType="CountryDetailsPanel" modelContainer="model"/>
      <Object name="Model" id="model"/> </Object>)xml")
                                .Get<CollectionItem>();
    flag.SetCollectionItemState(true);
    flag.OnCollectionItemClick();
    EXPECT_FALSE(Panels::Instance()->CountryDetailsPanel()->IsShowing());
}

// The right one kept its lower half to itself.
TEST_F(DetailsTest, AGamepadScrollsBothPagesOfTheYearbook) {
    std::string title;
    for (int ship = 1; ship <= 400; ++ship)
        title += "Ship " + std::to_string(ship) + ", ";
    Tell(
        R"xml(<CountryDetailsPanel name="Country" AppBundle="Base" StoryPack_1="StoryPack_Main" Demographic_1="Crews"/>
        <CountryDetailsDemographic name="Crews" AppBundle="Base" StoryPack_1="StoryPack_Main" Title=")xml" +
        title + "\"/>");
    TakeGamepad();
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    country->Setup();
    country->Show();
    game.Wait(1.0);
    const ScrollView& figures = *country->Object().GetInChildren<ScrollView>().back();
    EXPECT_EQ(figures.VerticalPosition(), 1.0f);
    Input::Send(
        {.time = Time::RealSeconds(), .control = Control::RightStick, .value = {0.0f, -1.0f}, .text = ""});
    game.Wait(0.5);
    EXPECT_LT(figures.VerticalPosition(), 0.7f);
}

TEST_F(DetailsTest, AReportIsReadOnceItWasOpened) {
    Tell(papers);
    const Ref<ReportData> report = ArticyDataManager::ReportsData().front();
    const Ref<ReportPanel> panel = Panels::Instance()->ReportPanel();
    panel->SetupWithoutCycling(report);
    game.Wait(1.0);
    game.Expect("It burns.");
    game.ExpectNo("ON FILE");
    game.Expect("File it");
    EXPECT_TRUE(report->IsDone());
    panel->Hide();
    panel->SetupWithoutCycling(report);
    game.Wait(1.0);
    game.Expect("ON FILE");
    game.ExpectNo("File it");
}

// One press put away what nobody had seen to its end.
TEST_F(DetailsTest, ALongReportIsFiledOnceItWasSeen) {
    Tell(papers);
    const Ref<ReportData> report = ArticyDataManager::ReportsData().front();
    for (int i = 0; i < 80; ++i)
        report->reportProperties.description += "\nIt burns.";
    const Ref<ReportPanel> panel = Panels::Instance()->ReportPanel();
    panel->SetupWithoutCycling(report);
    game.Wait(1.0);
    const ScrollView& page = *panel->Object().GetInChildren<ScrollView>().front();
    for (int presses = 0; presses < 20 && page.VerticalPosition() > 0.01f; ++presses) {
        game.Click("File it");
        ASSERT_TRUE(panel->IsShowing());
    }
    game.Click("File it");
    EXPECT_FALSE(panel->IsShowing());
}

// The second of two was forgotten on the other map, and gone with the turn.
TEST_F(WaitingReportsTest, FilingAReportLeadsToTheNextThatWaits) {
    Enter();
    DialogueState::WriteVariable("BaseGameDeeds.IsTreasuryHeard", true);
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    flow->EvaluateCurrentStep();
    const std::vector<Ref<ReportData>> reports = flow->GetAvailableReportData();
    ASSERT_EQ(reports.size(), 2u);
    const Ref<ReportPanel> panel = Panels::Instance()->ReportPanel();
    panel->SetupDefault(reports.back());
    game->Wait(1.0);
    game->Expect("2/2");
    game->Click("File it");
    game->Expect("1/2");
    EXPECT_TRUE(reports.front()->IsDone());
    game->Wait(1.0);
    game->Click("File it");
    EXPECT_FALSE(panel->IsShowing());
}

TEST_F(DetailsTest, EffectsOfTheCountryComeAndGoWithTheStory) {
    Tell(R"xml(
        <CountryDetailsPanel name="Country" AppBundle="Base" StoryPack_1="StoryPack_Main" ConditionalStatusEffectGroup_1="Mood"/>
        <ConditionalTokenStatusEffectGroup name="Mood"> <slot Condition="Game.Gold < 5" StatusEffect="Strike"/> </ConditionalTokenStatusEffectGroup>
        <TokenStatusEffect name="Strike" Title="A strike"/>)xml");
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    country->EvaluateCountryDetailsConditionalStatusEffects();
    EXPECT_TRUE(country->IsStatusInPlayerCountry("Strike"));
    DialogueState::WriteVariable("Game.Gold", 5);
    country->EvaluateCountryDetailsConditionalStatusEffects();
    EXPECT_FALSE(country->IsStatusInPlayerCountry("Strike"));
}
