#include "core/settings/LocalPlayerSettings.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/CreditsPanel.h"
#include "ui/menus/MenuFixture.h"
#include "ui/menus/NewGameConfirmationPanel.h"
#include "ui/menus/OrriskNewsPanel.h"
#include "ui/menus/SkipProloguePanel.h"
#include "ui/menus/SplashScreenPanel.h"
#include "ui/menus/StorySelectionPanel.h"
#include "ui/menus/options/OptionsManager.h"
#include "ui/story/opening/ArchetypeSelectionPanel.h"
#include "util/Managers.h"

namespace {

class MenusTest : public MenuFixture {
protected:
    void TearDown() override { EXPECT_EQ(game.Log().Errors(), std::vector<std::string>()); }

    void Reenter() {
        GameManager::Instance()->LoadScene(GameManager::mainMenuSceneName);
        WaitForScene();
    }
    // How many saves of that kind are written from now on; the retention may drop some again.
    void CountSaves(SaveFileType type) {
        PersistenceManager::OnSaveFileAdded().Add(&Saves(), [this, type](const Ref<SaveFile>& save) {
            written += save->saveData.saveFileType == type;
        });
    }
    void RollCreditsOfKastmoor() {
        BeginCampaign("Alpha");
        game.Click("Start Story");
        game.WaitUntil([] { return GameManager::IsReady() && !GameManager::Instance()->IsInMainMenu(); },
                       "Kastmoor");
        Panels::Instance()->CreditsPanel()->Show("StoryPack_Main");
        game.Wait(1.0);
    }
    static SceneObject& NewCampaign() { return Panels::Instance()->NewGameConfirmationPanel()->Object(); }

    int written = 0;
};

} // namespace

// Two campaigns whose names look alike would merge, and one's saves push out the other's.
TEST_F(MenusTest, ACampaignNeedsANameOfItsOwn) {
    BeginCampaign("Alpha");
    game.Click("Header/Back");
    game.Click("New Game");
    game.Wait(0.5);
    std::string accented = "a";
    for (int i = 0; i < 24; ++i)
        accented += "\u0301";
    const std::pair<const char*, const char*> cases[] = {
        {"   ", "You must enter a name."},
        {"Alpha", "Name already exists."},
        {"Alpha ", "Name already exists."},
        {"ÄÖÜäöü Ärzte über Öltürme", "Name is too long."}, // 25 characters
        {"ÄÖÜäöü Ärzte über Öltürm", ""},
        {accented.c_str(), "Name is too long."},                      // one letter
        {"\u200B\u00A0\u2800\u3164\u00AD", "You must enter a name."}, // nothing to see
    };
    for (const auto& [name, problem] : cases) {
        NewCampaign().GetInChildren<InputField>().front()->SetText(name);
        const Button& done = *NewCampaign().Find("Sheet/Buttons/Done")->Get<Button>();
        EXPECT_EQ(done.IsInteractable(), *problem == '\0') << name;
        if (*problem != '\0')
            game.Expect(problem);
    }
}

TEST_F(MenusTest, EscapeLeavesAPageOfTheMenu) {
    for (const char* page : {"Menu/Load", "Menu/Options"}) {
        game.Click(page);
        game.ExpectNo("New Game");
        game.Press("escape");
        game.Expect("New Game");
    }
    game.Press("escape");
    game.Expect("New Game");
}

// Who had pressed it in vain had to find the button.
TEST_F(MenusTest, EscapeLeavesWhatLiesOverTheMenu) {
    game.Click("Menu/Exit");
    game.Expect("Are you sure you want to Exit to Desktop?");
    game.Wait(0.5);
    game.Press("escape");
    game.ExpectNo("Are you sure you want to Exit to Desktop?");
    game.Click("New Game");
    game.Wait(0.5);
    game.Press("escape"); // ends the writing
    game.Press("escape");
    game.ExpectNo("What will this campaign be called?");
    game.Expect("Credits");
    BeginCampaign("Alpha");
    game.Press("escape");
    game.ExpectNo("Choose a story");
    game.Expect("Credits");
}

TEST_F(MenusTest, ASecondPressOnDoneBeginsNoSecondCampaign) {
    game.Click("New Game");
    game.Wait(0.5);
    game.Type("Alpha");
    CountSaves(SaveFileType::Autosave);
    Button& done = *NewCampaign().Find("Sheet/Buttons/Done")->Get<Button>();
    done.onClick.Raise();
    done.onClick.Raise();
    game.Expect("Choose a story");
    game.Wait(1.0);
    EXPECT_EQ(written, 1);
}

// From its credits, also for those who press twice.
TEST_F(MenusTest, AfterItsEndAStoryIsCompletedAndAnotherCanBeChosen) {
    RollCreditsOfKastmoor();
    Button& mainMenu = *Panels::Instance()->CreditsPanel()->Object().GetInChildren<Button>().front();
    CountSaves(SaveFileType::FinalSave);
    mainMenu.onClick.Raise();
    mainMenu.onClick.Raise();
    game.Expect("Choose a story");
    game.Expect("Completed");
    EXPECT_EQ(written, 0);
    EXPECT_FALSE(Saves().goToStorySelectionOnLoad);
}

// Whoever closes the window over them has nothing left to play.
TEST_F(MenusTest, AStoryIsFinishedWhenItsCreditsBegin) {
    RollCreditsOfKastmoor();
    Saves().skipSplashScreen = true;
    Reenter();
    game.Click("Continue");
    game.Expect("Choose a story");
    game.Expect("Completed");
}

TEST_F(MenusTest, ACampaignInAnUnknownStoryKeepsTheMenu) {
    BeginCampaign("Alpha");
    game.Click("Header/Back");
    Campaign().sceneBuildIndex = 7;
    game.Click("Continue");
    game.Expect("This campaign can't be continued");
    game.Click("OK");
    game.Click("New Game");
}

TEST_F(MenusTest, AStoryIsChosenInOrriskMode) {
    BeginCampaign("Alpha");
    Campaign().isOrriskModeOn = false;
    game.Click("Vexla");
    EXPECT_TRUE(Campaign().isOrriskModeOn);
}

TEST_F(MenusTest, EveryStoryIsReadFromItsTop) {
    Managers::Instance()->OptionsManager()->SetFontSize(1.5f);
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    BeginCampaign("Alpha");
    game.Wait(1.0);
    const SceneObject& stories = Panels::Instance()->StorySelectionPanel()->Object();
    ScrollView& view = *stories.Find("Desk/File/Leader Page/Words")->Get<ScrollView>();
    view.SetVerticalPosition(0.0f);
    ASSERT_LT(view.VerticalPosition(), 0.1f);
    game.Click("Vexla");
    game.Wait(0.5);
    EXPECT_GT(view.VerticalPosition(), 0.99f);
}

// Both were as at first again, and the story began with its prologue.
TEST_F(MenusTest, WhoeverLeavesTheQuestionsBeforeAStoryKeepsItsMode) {
    LocalPlayerSettings::SetInt("IsMainStoryPackFinished", 0);
    BeginCampaign("Alpha");
    game.Click("Orrisk Mode");
    game.Click("Skip the prologue");
    game.Click("Start Story");
    game.Wait(1.0);
    game.Press("escape");
    game.Wait(1.0);
    EXPECT_FALSE(Campaign().isOrriskModeOn);
    game.Click("Start Story");
    game.Wait(1.0);
    EXPECT_TRUE(Panels::Instance()->SkipProloguePanel()->IsShowing());
}

TEST_F(MenusTest, AStoryThatIsComingSoonCannotBeStarted) {
    BeginCampaign("Alpha");
    ArticyDataManager::StoryPackData()[1]->storyPackStoreProperties.isComingSoon = true;
    game.Click("Vexla");
    game.Expect("Coming Soon");
    EXPECT_THROW(game.Click("Start Story"), std::runtime_error);
}

TEST_F(MenusTest, TheSplashScreenIsSkippedOnceOnTheWayBack) {
    const auto isPlaying = [] { return Panels::Instance()->SplashScreenPanel()->IsShowing(); };
    EXPECT_TRUE(isPlaying());
    Saves().skipSplashScreen = true;
    Reenter();
    EXPECT_FALSE(isPlaying());
    Reenter();
    EXPECT_TRUE(isPlaying());
}

// A name is all that has to be written, and the keyboard for it comes by itself.
TEST_F(MenusTest, AStoryBeginsByTouchAlone) {
    game.Tap("New Game");
    game.Tap("w");
    game.Tap("Keys/Row/Done");
    game.Tap("Buttons/Done");
    game.Expect("Campaign: w");
    game.Tap("Start Story");
    EXPECT_TRUE(GameManager::IsChangingScene());
}

TEST_F(MenusTest, AStoryBeginsByGamepadAlone) {
    game.Expect("New Game");
    game.Wait(1.0);
    game.Pad("south"); // wakes the gamepad
    game.Wait(0.5);
    game.Pad("south");
    game.Wait(0.5);
    game.Pad("down"); // from "1" to "q"
    game.Pad("south");
    game.Pad("east"); // the keyboard goes, and "Done" is selected
    game.Wait(0.5);
    game.Pad("south");
    game.Expect("Campaign: q");
    game.Wait(0.2);
    game.Pad("south"); // twice, as one does
    game.Wait(1.0);
    game.Pad("rightShoulder");
    game.Expect("Queen Oriane");
    game.Pad("leftShoulder");
    game.Expect("Toma Vashk");
    game.Wait(0.5);
    game.Pad("south");
    EXPECT_TRUE(GameManager::IsChangingScene());
}

// The stick scrolled the first card alone, and the second leader was chosen unread.
TEST_F(MenusTest, TheStickScrollsTheLeaderWhoIsFramed) {
    BeginCampaign("Alpha");
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    Managers::Instance()->OptionsManager()->SetFontSize(1.5f);
    game.Pad("up"); // wakes the gamepad
    game.Wait(1.0);
    game.Pad("rightShoulder");
    game.Wait(1.0);
    game.Choose("Start Story");
    game.Choose("Yes");
    game.Wait(1.0);
    const SceneObject* cards =
        Panels::Instance()->ArchetypeSelectionPanel()->Object().Find("Sheet/Row/Known/Cards");
    std::vector<ScrollView*> texts = cards->GetInChildren<ScrollView>();
    std::erase_if(texts, [](const ScrollView* text) { return !text->IsOn(); });
    ASSERT_GE(texts.size(), 2u);
    for (std::size_t framed = 0; framed < 2; ++framed) {
        Input::Send({.control = Control::RightStick, .value = {0.0f, -1.0f}, .text = ""});
        game.Wait(0.5);
        Input::Send({.control = Control::RightStick, .text = ""});
        game.Wait(0.5);
        for (std::size_t i = 0; i < 2; ++i)
            EXPECT_EQ(texts[i]->VerticalPosition() < 1.0f, i <= framed) << framed << " " << i;
        game.Pad("right");
        game.Wait(0.5);
    }
}

TEST_F(MenusTest, TheCreditsLeadBackToTheirRow) {
    game.Choose("Credits");
    game.Choose("Kastmoor");
    game.Wait(1.0);
    game.Pad("east");
    game.Wait(1.0);
    ASSERT_TRUE(Selection::Current());
    EXPECT_EQ(Selection::Current()->Name(), "Credits");
}

// They went on from where they would have been by then.
TEST_F(MenusTest, TheCreditsBeginAnewEachTime) {
    const Ref<CreditsPanel> credits = Panels::Instance()->CreditsPanel();
    const RectTransform& roll = RectTransform::Of(*credits->Object().Find("Paper/Roll"));
    game.Click("Credits");
    game.Click("Kastmoor");
    game.Wait(20.0);
    EXPECT_GT(roll.AnchoredPosition().y, 500.0f);
    game.Click("Paper/Main Menu");
    game.Wait(1.0);
    game.Click("Credits");
    game.Click("Kastmoor");
    game.Wait(1.0);
    EXPECT_LT(roll.AnchoredPosition().y, 100.0f);
}

// A row left the menu under the first press, and all others moved.
TEST_F(MenusTest, TheClickThatPutsTheGamepadAwayCounts) {
    game.Pad("down");
    game.Expect("Controls");
    game.Wait(0.5);
    game.Click("Options");
    game.Expect("Restore defaults");
    game.ExpectNo("Controls");
}

// The pause menu opened below the prompt, and the gamepad could only reach the menu.
TEST_F(MenusTest, AGamepadTakenUpAtAPromptAnswersIt) {
    BeginCampaign("Alpha");
    game.Click("Start Story");
    game.WaitUntil([] { return !GameManager::Instance()->IsInMainMenu() && GameManager::IsReady(); },
                   "the story to be ready");
    game.Wait(3.0);
    bool isAnswered = false;
    PlayerPrompt::Ask("Sure?", [&isAnswered] { isAnswered = true; });
    game.Wait(1.0);
    game.Choose("Yes");
    EXPECT_TRUE(isAnswered);
}

// The shoulder buttons did nothing, and on the way back the filter came first.
TEST_F(MenusTest, AGamepadGoesFromAThingToItsDetailsAndBack) {
    game.Choose("Collections");
    game.Pad("right");
    const SceneObject* thing = Selection::Current();
    for (const char* wayBack : {"left", "leftShoulder", "rightShoulder"}) {
        game.Pad("rightShoulder");
        EXPECT_EQ(Selection::Current()->Name(), "Room");
        game.Pad(wayBack);
        EXPECT_EQ(Selection::Current(), thing) << wayBack;
    }
}

// They lay over every other page, and a gamepad opened them where nobody saw them.
TEST_F(MenusTest, TheNewsStayOnTheTitlePage) {
    Panels::Instance()->OrriskNewsPanel()->Setup({.items = {{.title = "Winter patch"}}});
    game.Click("News");
    game.Expect("Winter patch");
    game.Click("Options");
    game.ExpectNo("Winter patch");
    game.Click("Header/Back");
    game.Expect("Winter patch");
    game.Click("Card/Sheet/Header/Close");
    BeginCampaign("Alpha");
    game.Pad("up"); // wakes the gamepad
    game.Wait(0.5);
    const SceneObject* selected = Selection::Current();
    game.Pad("rightStick/press");
    EXPECT_FALSE(Panels::Instance()->OrriskNewsPanel()->IsShowing());
    EXPECT_TRUE(selected && selected == Selection::Current());
}
