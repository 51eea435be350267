#include "core/audio/UISoundEffectHandler.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/NewsData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/assets/Assets.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/ui/Image.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/hud/news/PrintedNews.h"
#include "ui/story/FragmentsFixture.h"

namespace {

constexpr const char* papers = R"xml(
    <variables set="News"> <flag name="IsVoiceClosed"/> <flag name="IsDockOpen" value="true"/> <flag name="IsSnow"/> </variables>
    <AppBundle name="Press" IsIncluded="True" IncludedVariableSets="News"/>
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main" TransitionTitle="January"> <slot Step="Monday"/> </Turn>
    <Turn name="February" TurnNo="2" AssignedStoryPack="StoryPack_Main" TransitionTitle="February"> <slot Step="Monday"/> </Turn>
    <Step name="Monday"/>
    <NewsCategory name="Voice" AppBundle="Base" StoryPack_1="StoryPack_Main" IsNewspaperDisabledCondition="News.IsVoiceClosed"/>
    <NewsCategory name="Gazette" AppBundle="Base" StoryPack_1="StoryPack_Main"/>
    <News name="Dock" AppBundle="Base" StoryPack_1="StoryPack_Main" Newspaper="Voice" TurnNo="1" Index="-1"
        IsEnabledVariable="News.IsDockOpen" Title="The Dock Is Open" Description="So is the bar."/>
    <News name="Snow" AppBundle="Base" StoryPack_1="StoryPack_Main" Newspaper="Gazette" Index="-1"
        IsEnabledVariable="News.IsSnow" Title="Snow" Description="It was white on Monday."/>
    <News name="Hats" AppBundle="Base" StoryPack_1="StoryPack_Main" Newspaper="Gazette" Index="-1" Title="Hats"
        Description="They are worn lower."/>)xml";

} // namespace

class NewspaperTest : public FragmentsFixture {
protected:
    NewspaperTest() {
        Tell(papers);
        Flow().InitializeTurnData();
    }
    static NewsPanel& Paper() { return *Ref<NewsPanel>(Panels::Instance()->NewsPanel()); }
    static Ref<NewsData> Article(const char* name) { return ArticyDataManager::Find<NewsData>(name); }
    void Open() {
        Paper().Show();
        game.Wait(1.0);
    }
    void Close() {
        game.Click("Close");
        game.Wait(1.0);
    }
};

TEST_F(NewspaperTest, PrintsWhatWasPublishedThisTurnTheLatestFirst) {
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))");
    ArticyLuaHelper::Run(R"(EnableNews("Snow"))");
    EXPECT_EQ(Article("Hats")->Index(), 0);
    EXPECT_EQ(Article("Snow")->Index(), 1);
    EXPECT_EQ(PrintedNews::ArticlesIn("Gazette").front(), Article("Snow"));
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))"); // again, as a later turn may
    EXPECT_EQ(PrintedNews::ArticlesIn("Gazette").front(), Article("Hats"));

    Flow().SetCurrentTurnNo(2);
    EXPECT_EQ(PrintedNews::CountUnread(), 0);
    ArticyLuaHelper::Run(R"(EnableNews("Nobody"))");
    EXPECT_EQ(game.Log().Errors().size(), 1u);
    expectedErrors = 1;
}

// Its own sound once was never played: the tab's click came first, and only one is heard at a time.
TEST_F(NewspaperTest, RustlesWhenItIsTurned) {
    const auto isHeard = [](const std::string& sound) {
        return Assets::CountLoads("loadable/Audio/UI SFX/" + sound + ".wav") > 0;
    };
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))");
    Open();
    UISoundEffectHandler::AddToControls();
    game.Hover("Gazette");
    game.Wait(0.5);
    game.Click("Gazette");
    game.Wait(1.0);
    EXPECT_TRUE(isHeard("News_Scroll"));
}

// An article is read once it was open, not when the paper next to it was.
TEST_F(NewspaperTest, WhatLayOpenIsRead) {
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))");
    EXPECT_EQ(PrintedNews::CountUnread(), 2);
    Open();
    game.Expect("So is the bar.");
    game.ExpectNo("They are worn lower.");
    EXPECT_EQ(PrintedNews::CountUnread(), 2);
    game.Click("Gazette");
    game.Expect("They are worn lower.");
    EXPECT_TRUE(Article("Dock")->IsRead());
    EXPECT_FALSE(Article("Hats")->IsRead());
    Close();
    EXPECT_EQ(PrintedNews::CountUnread(), 0);
}

TEST_F(NewspaperTest, AFoldedArticleStaysFoldedUntilTheStoryGoesOn) {
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))");
    Open();
    game.Click("The Dock Is Open");
    game.Wait(0.5);
    game.ExpectNo("So is the bar.");
    game.Click("Gazette");
    game.Click("Voice");
    game.Expect("The Dock Is Open");
    game.ExpectNo("So is the bar.");
    Paper().Setup();
    game.Wait(0.5);
    game.Expect("So is the bar.");
}

// After a refresh the newspaper of before was remembered, but empty.
TEST_F(NewspaperTest, OpensOnAPaperThatPrintsSomething) {
    Open();
    game.Expect("The Dock Is Open");
    Close();
    Paper().Setup();
    Open();
    game.Expect("The Dock Is Open");

    ArticyLuaHelper::Run(R"(News.IsVoiceClosed = true; EnableNews("Snow"))");
    Paper().Setup();
    game.Wait(0.5);
    game.Expect("It was white on Monday.");
    Close();

    Flow().SetCurrentTurnNo(2);
    Open();
    game.Expect("The papers are still being written.");
    game.ExpectNo("It was white on Monday.");
}

// Under every headline stood the picture with which the month had begun.
TEST_F(NewspaperTest, PrintsThePictureOfItsLatestArticle) {
    Article("Hats")->newsProperties.engravingImagePath = "News Panel/strike";
    const auto engraving = [] {
        for (const Image* image : Paper().Object().GetInChildren<Image>())
            if (image->Object().Name() == "Engraving")
                return image->PicturePath().path;
        return std::string();
    };
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))");
    Open();
    EXPECT_EQ(engraving(), "");
    game.Click("Gazette");
    EXPECT_NE(engraving().find("strike"), std::string::npos);
}

// In a story's first month nothing is printed yet, and A did nothing there.
TEST_F(NewspaperTest, AGamepadClosesAnEmptyPaperByItsCross) {
    Flow().SetCurrentTurnNo(2);
    TakeGamepad();
    Open();
    game.Expect("The papers are still being written.");
    game.Pad("south");
    game.Wait(1.0);
    EXPECT_FALSE(Paper().IsShowing());
}

// "Right" framed the cross instead, and A closed the paper.
TEST_F(NewspaperTest, AGamepadGoesFromTheHeadlineToTheOtherPaper) {
    ArticyLuaHelper::Run(R"(EnableNews("Hats"))");
    TakeGamepad();
    Open();
    game.Expect("The Dock Is Open");
    game.Pad("right");
    game.Pad("south");
    game.Wait(0.5);
    game.Expect("They are worn lower.");
    game.Pad("down");
    game.Pad("right"); // there is no further one
    game.Pad("south");
    game.Wait(1.0);
    EXPECT_TRUE(Paper().IsShowing());
    game.Pad("left");
    game.Pad("south");
    game.Wait(0.5);
    game.Expect("The Dock Is Open");
}
