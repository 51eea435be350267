#include "ui/hud/codex/CodexPanel.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/input/Input.h"
#include "platform/scene/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/SidePanelsFixture.h"
#include "ui/hud/navigation/NavigationToggle.h"

namespace {

std::string Article(const std::string& name, const std::string& title, const std::string& more = "") {
    return "<CodexEntry name=\"" + name +
           "\" AppBundle=\"Base\" StoryPack_1=\"StoryPack_Main\" CodexCategory=\"People\" "
           "CodexTopic=\"Cabinet\" Title=\"" +
           title + "\" Description=\"About " + name + ".\" " + more + "/>";
}

const std::string story =
    R"xml(<variables set="Codex"> <flag name="IsMinister" value="True"/> <flag name="IsMember"/> <flag name="IsFound"/> </variables>
      <CodexCategory name="People" CodexCategoryIndex="0"/> <CodexCategory name="Places" CodexCategoryIndex="1"/>
      <CodexTopic name="Cabinet" TopicName="The cabinet"/> <CodexTopic name="Towns" TopicName="Towns"/>)xml" +
    Article("Minister", "Osk Brenn", "IsEnabledVariable=\"Codex.IsMinister\" Keyword_1=\"Labour\"") +
    Article("Member", "Osk Brenn", "IsEnabledVariable=\"Codex.IsMember\"") +
    Article("Hidden", "The safe", "IsEnabledVariable=\"Codex.IsFound\"") + Article("Ada", "Ada Voss") +
    Article("Always", "Ada Voss") +
    R"xml(<CodexEntry name="Qoll" AppBundle="Base" StoryPack_1="StoryPack_Main" CodexCategory="Places" CodexTopic="Towns" Title="Qoll" Description="A town." IsNotificationActive="True"/>)xml";

} // namespace

class CodexPanelTest : public SidePanelsFixture {
protected:
    CodexPanelTest() : SidePanelsFixture({"Codex Panel"}) { Begin(story); }

    static CodexPanel& Codex() { return *Ref<CodexPanel>(Panels::Instance()->CodexPanel()); }
    static bool IsMarkedInBar() {
        return Panels::Instance()
            ->NavigationPanel()
            ->GetToggle(NavigationToggleType::Codex)
            ->HasNotification();
    }
    void ScrollToEnd() {
        Input::Send({.time = Time::RealSeconds(),
                     .control = Control::RightStick,
                     .value = {0.0f, -1.0f},
                     .text = ""});
        game.Wait(2.0);
    }
    void EndFragment() {
        const Ref<RunningPart> part = MakeShared<RunningPart>(nullptr);
        Flow().OnStoryFragmentStart(part);
        Flow().FinishStoryFragment(part);
        game.Wait(1.0);
    }
};

// Back, a toast and an old search all led to the minister who had resigned since.
TEST_F(CodexPanelTest, OneVariantCountsAndEverythingLeadsToIt) {
    Codex().GoToCodexEntryByTitle("Osk Brenn");
    game.Expect("About Minister.");
    ArticyLuaHelper::Run("EnableCodexEntry(\"Member\")");
    EXPECT_EQ(Value("Codex.IsMember"), "False"); // not in the middle of a fragment
    EndFragment();
    EXPECT_EQ(Value("Codex.IsMinister") + Value("Codex.IsMember"), "FalseTrue");
    game.Expect("About Member.");
    game.Expect("Codex Entry Updated");

    Codex().GoToCodexEntryByTitle("Qoll");
    game.Wait(0.5);
    game.Click("Article/Header/Back");
    game.Expect("About Member.");
    Codex().GoToCodexEntryByArticyId("Minister"); // as a link that was written before
    game.Expect("About Member.");

    ArticyLuaHelper::Run("EnableCodexEntry(\"Hidden\")");
    EndFragment();
    game.Expect("Codex Entry Added");
}

// An article for all times has no variable: one without a name was written.
TEST_F(CodexPanelTest, VariantsWithoutAVariableAreLeftAlone) {
    const auto entry = ArticyDataManager::Find<CodexEntryData>("Member");
    entry->codexEntryProperties.title = "Ada Voss";
    Codex().EnableCodexEntry(entry);
    EXPECT_EQ(Value("Codex.IsMember"), "True");
    EXPECT_EQ(Value(""), "");
}

TEST_F(CodexPanelTest, MarksGoWithAClickOnTheirLineOnly) {
    EXPECT_TRUE(IsMarkedInBar());
    Codex().GoToCodexEntryByTitle("Qoll");
    game.Expect("A town.");
    Refresh();
    EXPECT_TRUE(IsMarkedInBar());
    game.Click("Article/Header/Contents");
    game.Wait(1.0);
    game.Click("Contents/Header/Places");
    game.Click("Towns/Content/Qoll");
    game.Expect("A town.");
    EXPECT_FALSE(IsMarkedInBar());
}

// It stood beside its line, where the fold around the lines cuts everything off.
TEST_F(CodexPanelTest, AMarkStandsOnItsLine) {
    Codex().Show();
    game.Click("Contents/Header/Places");
    game.Wait(1.0);
    SceneObject& line = *Codex().Object().Find("Leaf/Pages/Contents/List/Topics/Towns/Content/Qoll");
    const Rectangle mark =
        RectTransform::Of(line.GetInChildren<NotificationIcon>().front()->Object()).WorldArea();
    const Rectangle room = RectTransform::Of(line).WorldArea();
    EXPECT_GT(mark.Width(), 0.0f);
    EXPECT_GE(mark.low.x, room.low.x);
    EXPECT_LE(mark.high.x, room.high.x);
}

// It began in the middle, where the one before had been scrolled to.
TEST_F(CodexPanelTest, AnotherCategoryBeginsAtItsTop) {
    std::string articles = story;
    for (int i = 0; i < 30; ++i)
        articles += Article("No" + std::to_string(i), "Number " + std::to_string(i)) +
                    "<CodexEntry name=\"Town" + std::to_string(i) +
                    "\" AppBundle=\"Base\" StoryPack_1=\"StoryPack_Main\" CodexCategory=\"Places\" "
                    "CodexTopic=\"Towns\" Title=\"Town " +
                    std::to_string(i) + "\" Description=\"A town.\"/>";
    Begin(articles);
    Codex().Show();
    game.Wait(1.0);
    const ScrollView& list = *Codex().Object().Find("Leaf/Pages/Contents/List")->Get<ScrollView>();
    game.Hover("Number 1");
    game.Scroll(-5.0f);
    ASSERT_LT(list.VerticalPosition(), 0.9f);
    game.Click("Contents/Header/Places");
    game.Wait(0.5);
    EXPECT_FLOAT_EQ(list.VerticalPosition(), 1.0f);
}

// The stick went on scrolling the contents, which had slid away.
TEST_F(CodexPanelTest, AGamepadReadsAnArticleThatTheContentsOpened) {
    std::string& text = ArticyDataManager::Find<CodexEntryData>("Qoll")->codexEntryProperties.description;
    for (int i = 0; i < 200; ++i)
        text += " A town with a harbour, and a harbour with a town.";
    TakeGamepad();
    Codex().Show();
    game.Wait(1.0);
    Codex().GoToCodexEntryByTitle("Qoll");
    game.Wait(1.0);
    ScrollToEnd();
    const ScrollView& article = *Codex().Object().Find("Leaf/Pages/Article/Scroll View")->Get<ScrollView>();
    EXPECT_NEAR(article.VerticalPosition(), 0.0f, 0.01f);
}

// The stick went on scrolling the list in whose place they stand.
TEST_F(CodexPanelTest, AGamepadScrollsWhatASearchFinds) {
    std::string articles = story;
    for (int i = 0; i < 40; ++i)
        articles += Article("No" + std::to_string(i), "Number 1" + std::to_string(i));
    Begin(articles);
    TakeGamepad();
    Codex().Show();
    game.Wait(1.0);
    game.Choose("Search/Look");
    game.Wait(0.5);
    game.Pad("south"); // the keyboard's first key
    game.Choose("Done");
    game.Wait(0.5);
    ScrollToEnd();
    const ScrollView& finds = *Codex().Object().Find("Leaf/Pages/Contents/Results")->Get<ScrollView>();
    EXPECT_NEAR(finds.VerticalPosition(), 0.0f, 0.01f);
}

TEST_F(CodexPanelTest, TheHistoryKeepsNineArticles) {
    std::string articles = story;
    for (int i = 0; i < 12; ++i)
        articles += Article("No" + std::to_string(i), "Number " + std::to_string(i));
    Begin(articles);
    for (int i = 0; i < 12; ++i)
        Codex().GoToCodexEntryByTitle("Number " + std::to_string(i));
    game.Wait(1.0);
    for (int i = 0; i < 12; ++i) // the button is dead after eight
        Ref<Button>(Codex().Object().Find("Leaf/Pages/Article/Header/Back")->Get<Button>())->OnSubmit();
    game.Expect("About No3.");
    game.Click("Article/Header/Forward");
    game.Expect("About No4.");
    // A new one comes after those that were skipped.
    Codex().GoToCodexEntryByTitle("Qoll");
    game.Click("Article/Header/Back");
    game.Expect("About No11.");
}

TEST_F(CodexPanelTest, TheSearchFindsTitlesAndKeywords) {
    game.Click("Toggles/Codex");
    game.Expect("The cabinet");
    game.Click("Search/Look");
    game.Type("LAB");
    game.Expect("Osk Brenn");
    game.ExpectNo("Ada Voss");
    for (int i = 0; i < 3; ++i)
        game.Press("backspace");
    game.Type("a"); // two articles of one title make one line
    game.Expect("Ada Voss");
    game.Type("x");
    game.Expect("No such article.");

    // Whoever had searched once opened an empty book from then on.
    game.Click("Toggles/Codex");
    game.Wait(1.0);
    game.Click("Toggles/Codex");
    game.Expect("The cabinet");
}

// What leads nowhere opens nothing, and whoever offers a click asks first.
TEST_F(CodexPanelTest, NobodyIsSentToAnEmptyPage) {
    EXPECT_TRUE(CodexPanel::CanOpen("Osk Brenn"));
    for (const char* title : {"The safe", "Nobody"}) {
        EXPECT_FALSE(CodexPanel::CanOpen(title));
        Codex().GoToCodexEntryByTitle(title);
    }
    Codex().GoToCodexEntryByArticyId("Hidden");
    Codex().GoToCodexEntryByArticyId("Nobody");
    expectedErrors = 4;
    EXPECT_FALSE(Codex().IsShowing());
}
