#include "map/MapFixture.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/hud/HUDPanelData.h"
#include "narrative/records/hud/HUDStatData.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/assets/Assets.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "startup/GameFixture.h"
#include "support/ScreenReader.h"
#include "support/VexlaEvening.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/StatModifiers.h"
#include "ui/hud/TemplateHUDStat.h"
#include "ui/hud/TemplateNotification.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "util/Platform.h"

namespace {

// A row of the bar bound to the treasury, and the panel that tells of its changes.
class HUDTest : public GameFixture {
protected:
    void SetUp() override {
        StartInKastmoor();
        SceneFile::Build("panels/Notifications.xml").Awaken();
        SceneObject& bar = SceneFile::Build("panels/HUD Bar.xml");
        bar.Awaken();
        Panels::Instance()->Initialize();
        SceneObject& copy = bar.GetInChildren<TemplateHUDStat>().front()->Object().Copy(&bar);
        row = copy.Get<TemplateHUDStat>();
        stat = ArticyDataManager::Find<HUDStatData>("Treasury");
    }
    static void Set(const char* variable, int value) { DialogueState::WriteVariable(variable, value); }
    static int Gold() { return DialogueState::ReadVariable("Game.Gold").AsInt(); }
    static std::vector<TemplateNotification*> ActiveNotes() {
        std::vector<TemplateNotification*> notes = Scenes::FindAll<TemplateNotification>();
        std::erase_if(notes, [](const auto* note) { return !note->Object().IsActive(); });
        return notes;
    }
    std::string ValueText() const { return row->GetStatTextString(*stat, row->GetCurrentValue()); }

    Ref<TemplateHUDStat> row;
    Ref<HUDStatData> stat;
};

class EndTurnButtonTest : public MapFixture {
protected:
    void PressNorth() {
        for (const float value : {1.0f, 0.0f}) {
            Send(Control::NorthButton, {value, 0.0f});
            game->Step();
        }
        game->Wait(1.0);
    }
    static float Opacity() {
        const ContinueButtonPanel& panel = *Panels::Instance()->ContinueButtonPanel();
        return panel.Object().GetInChildren<Button>().front()->Object().Get<CanvasGroup>()->Opacity();
    }
};

class PhoneNotesTest : public MapFixture {
protected:
    PhoneNotesTest() { Platform::forceEnableMobileBackend = true; }
    ~PhoneNotesTest() override { Platform::forceEnableMobileBackend = false; }
};

using StatisticNoteTest = MapFixture;
using NoteButtonTest = MapFixture;

} // namespace

// A change beyond the bounds is taken back in silence; only what remains is told, and never at the first
// sight.
TEST_F(HUDTest, ValuesStayWithinTheirBoundsAndChangesAreTold) {
    HUDStatProperties& properties = stat->hudStatProperties;
    properties.hasMaxValue = properties.hasMinValue = true;
    properties.maxValue = 10;
    row->Setup(stat);
    Panels::Instance()->NotificationPanel()->Show();
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));

    Set("Game.Gold", 12);
    row->Setup();
    EXPECT_EQ(Gold(), 10);
    Set("Game.Gold", -3);
    row->Setup();
    EXPECT_EQ(Gold(), 0);
    Panels::Instance()->NotificationPanel()->Show();
    Wait(0.5);
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));
    EXPECT_TRUE(ScreenReader::Shows("Stat Decreased"));
    Wait(6.0);
    EXPECT_FALSE(ScreenReader::Shows("Stat Decreased"));
}

// "Stat Decreased: Votes" and "Stat Increased: Votes" stood below each other.
TEST_F(HUDTest, AStatisticIsToldOnceForAllItsChanges) {
    row->Setup(stat);
    for (const int gold : {4, 7}) {
        Set("Game.Gold", gold);
        row->Setup();
        Panels::Instance()->NotificationPanel()->Show();
    }
    Wait(0.5);
    EXPECT_TRUE(ScreenReader::Shows("Stat Decreased"));
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));
    Set("Game.Gold", 10);
    row->Setup();
    EXPECT_TRUE(ActiveNotes().empty());
}

// The bar is filled anew when it gets another statistic: a loss was then told as "Stat Increased".
TEST_F(HUDTest, AChangeIsComparedWithWhatWasToldByAnEarlierRow) {
    row->Setup(stat);
    Set("Game.Gold", 12);
    row->Setup();
    TemplateHUDStat& later = *row->Object().Copy(row->Object().Parent()).Get<TemplateHUDStat>();
    later.Setup(stat);
    Set("Game.Gold", 7);
    later.Setup();
    Panels::Instance()->NotificationPanel()->Show();
    Wait(0.5);
    EXPECT_TRUE(ScreenReader::Shows("Stat Decreased"));
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));
}

// Behind five decrees that had become available it came a minute later, with the next deed.
TEST_F(HUDTest, AStatisticIsToldBeforeTheRest) {
    row->Setup(stat);
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    for (const char* title : {"First", "Second", "Third"})
        notes->AddNotificationToQueue({title, "", {}, {}});
    Set("Game.Gold", 7);
    row->Setup();
    notes->Show();
    Wait(0.5);
    EXPECT_TRUE(ScreenReader::Shows("Stat Decreased"));
}

// People had come, and whoever then spent some was told of an increase.
TEST_F(HUDTest, WhatFollowsANoteThatWasReadIsToldByItself) {
    row->Setup(stat);
    for (const int gold : {20, 15}) {
        Set("Game.Gold", gold);
        row->Setup();
        Panels::Instance()->NotificationPanel()->Show();
        Wait(2.0);
    }
    EXPECT_TRUE(ScreenReader::Shows("Stat Decreased"));
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));
}

// A decree had changed it, and "The count" still ended with the number before.
TEST_F(HUDTest, AHistoryEndsWithWhatTheBarShows) {
    Set("Game.Gold", 12);
    Panels::Instance()->HUDPanel()->Setup();
    EXPECT_EQ(ArticyDataManager::GraphPanelData().front()->HistoricalData().back(), 12);
}

// The next scene had it again.
TEST_F(HUDTest, AStatisticThatTheStoryHasTakenAwayStaysAway) {
    Panels::Instance()->HUDPanel()->RemoveHUDSlotImmediately("Treasury");
    Saves().Autosave();
    Step(3);
    Enter("Kastmoor");
    EXPECT_TRUE(ArticyDataManager::HUDPanelData().front()->HUDSlots().empty());
}

TEST_F(HUDTest, ModifiersCountWhileTheirConditionHolds) {
    Set("Game.Taxes", 50);
    row->Setup(stat);
    EXPECT_EQ(ValueText(), "10 <color=#3F6B3A>(+50)</color>");
    EXPECT_EQ(row->GetTooltipModifierTextString(*stat),
              "Per Turn:\n<color=#3F6B3A>(+50)</color> "
              "<u>Total:</u><indent=5%>\n<color=#3F6B3A>(+50)</color> Taxes</indent>");
    Set("Game.Taxes", -4);
    EXPECT_EQ(ValueText(), "10 <color=#A3341F>(-4)</color>");
    StatModifiers::AddToStats();
    EXPECT_EQ(Gold(), 6);

    Set("Game.TurnNo", 0);
    EXPECT_EQ(ValueText(), "10 <color=#5B5145>(0)</color>");
    EXPECT_EQ(row->GetTooltipModifierTextString(*stat), "");
    StatModifiers::AddToStats();
    EXPECT_EQ(Gold(), 6);
}

TEST(VexlaBarTest, TheFlagOnTheMapOpensTheYearbook) {
    TestGame game;
    game.Start({}, false);
    EnterVexla(game);
    game.Click("Things/Flag");
    game.Expect("Kingdom of Vexla");
    game.Wait(1.0);
    game.Click("Buttons/Codex");
    game.Expect("Sits on Thursdays.");
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// The pointer leaves a clicked note as that slides away: its empty place stood there for another five
// seconds.
TEST_F(HUDTest, AClickedNoteGoesAlthoughThePointerLeavesIt) {
    Panels::Instance()->NotificationPanel()->ShowNotification({"Read", "", {}, {}});
    Panels::Instance()->NotificationPanel()->ShowNotification({"Unread", "", {}, {}});
    Wait(0.5);
    std::vector<TemplateNotification*> notes = ActiveNotes();
    ASSERT_EQ(notes.size(), 2u);
    notes.front()->OnNotificationClick();
    notes.front()->OnPointerExit({});
    Wait(0.5);
    EXPECT_EQ(ActiveNotes().size(), 1u);
}

// Every refresh of the bar counted as one more reading of its pictures, and none was ever freed.
TEST_F(HUDTest, APictureLeavesTheMemoryWithWhatShowsIt) {
    const std::string picture = "loadable/Icons/bill.png";
    const int before = Assets::CountLoads(picture);
    stat->hudStatProperties.imagePath = "Icons/bill";
    row->Setup(stat);
    row->Setup();
    EXPECT_EQ(Assets::CountLoads(picture), before + 1);
    row->Object().Destroy();
    Step();
    EXPECT_EQ(Assets::CountLoads(picture), before);
}

// The gamepad's button that ends the turn also did so behind the pause menu.
TEST_F(EndTurnButtonTest, RestsBehindTheMenu) {
    Enter();
    TakeUpGamepad();
    int turnsEnded = 0;
    Panels::Instance()->ContinueButtonPanel()->Setup([&turnsEnded] { ++turnsEnded; });
    game->Wait(1.0);
    Panels::Instance()->EscapeMenuPanel()->Show();
    PressNorth();
    EXPECT_EQ(turnsEnded, 0);
    Panels::Instance()->OverlayPanel()->Hide(); // there it opens the player's file
    Panels::Instance()->EscapeMenuPanel()->Hide();
    const Ref<Panels> panels = Panels::Instance();
    const std::function<void()> openings[] = {
        [&] { panels->CharacterDetailsPanel()->Show(); },
        [&] { panels->CodexPanel()->Show(); },
        [&] { Tokens().SelectToken(FindToken("City_Qoll")); },
    };
    for (const auto& open : openings) {
        open();
        PressNorth();
        EXPECT_EQ(turnsEnded, 0) << "a panel in the middle, at the side, or beside a place";
        EXPECT_LT(Opacity(), 1.0f);
        game->Pad("east");
        game->Wait(1.0);
    }
    EXPECT_EQ(Opacity(), 1.0f);
    PressNorth();
    EXPECT_EQ(turnsEnded, 1);

    // Nor can it be reached from the menu's rows.
    Panels::Instance()->ContinueButtonPanel()->Show();
    Panels::Instance()->EscapeMenuPanel()->Show();
    game->Wait(1.0);
    ASSERT_NE(Selection::Current(), nullptr);
    for (const char* way : {"right", "down", "right", "down", "right"})
        game->Pad(way);
    game->Pad("south");
    EXPECT_EQ(turnsEnded, 1);
}

// Every note had the button's sign, and the button put away the first one, which led nowhere.
TEST_F(NoteButtonTest, OpensTheFirstThatLeadsOn) {
    Enter();
    TakeUpGamepad();
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    std::string opened;
    notes->ShowNotification({"Your Turn", "", {}, {}});
    notes->ShowNotification({"First", "", {}, [&] { opened += "first "; }});
    notes->ShowNotification({"Second", "", {}, [&] { opened += "second "; }});
    game->Wait(0.5);
    EXPECT_EQ(ScreenReader::Find("Body/Follow").size(), 1u);
    // The map moved under an open page.
    Panels::Instance()->CharacterDetailsPanel()->Show();
    game->Wait(0.5);
    EXPECT_TRUE(ScreenReader::Find("Body/Follow").empty());
    game->Pad("select");
    EXPECT_EQ(opened, "");
    game->Pad("east");
    game->Wait(0.5);
    game->Pad("select");
    game->Pad("select");
    EXPECT_EQ(opened, "first second ");
}

// Of the five seconds that a turn's notes stay, three passed under the card with its title.
TEST_F(NoteButtonTest, NotesWaitUntilTheTitleOfTheTurnHasGone) {
    Enter();
    FadePanel::Instance()->Setup("December", {}, true);
    Panels::Instance()->NotificationPanel()->ShowNotification({"Stat Decreased", "", {}, {}});
    game->WaitUntil([] { return !FadePanel::IsOverScreen(); }, "the map to appear");
    game->Wait(4.5);
    game->Expect("Stat Decreased");
}

// On a phone the third one lay over the player's name.
TEST_F(PhoneNotesTest, LeaveTheCornerBelowToThePlayersCard) {
    Enter();
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    for (const char* title : {"First", "Second", "Third"})
        notes->ShowNotification({title, "", {}, {}});
    Panels::Instance()->ProfileHUDPanel()->ShowProfileHUD();
    game->Wait(1.0);
    ASSERT_TRUE(ScreenReader::Shows("Third"));
    const auto card = ScreenReader::Find("Profile Card/Place/Card");
    ASSERT_FALSE(card.empty());
    EXPECT_GT(notes->CoveredArea().low.y, RectTransform::Of(*card.front().object).WorldArea().high.y);
}

// A finger's note stays for a while, and lies above side panels.
TEST_F(StatisticNoteTest, GoesWhenAConversationBegins) {
    Enter();
    TakeUpTouch();
    game->Tap("Votes");
    game->Expect("Per Turn:");
    game->Tap("Qoll");
    game->Tap("The Treasury's Answer");
    game->Wait(0.5);
    EXPECT_FALSE(ScreenReader::Shows("Per Turn:"));
}
