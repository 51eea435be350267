#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/reading/JournalEntryData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/ComponentCallbacks.h"
#include "platform/ui/ScreenKeyboard.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "ui/hud/SidesFixture.h"
#include "ui/hud/journal/JournalPanel.h"
#include "ui/screens/EscapeMenuPanel.h"

namespace {

constexpr const char* notebook = R"xml(
    <variables set="Deeds"> <flag name="IsPaid"/> <flag name="IsVetoed"/> <flag name="IsSigned"/> </variables>
    <AppBundle name="More" IsIncluded="True" IncludedVariableSets="Deeds"/>
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn> <Step name="Monday"/>
    <JournalEntry name="Paid" AppBundle="Base" StoryPack_1="StoryPack_Main" TurnNo="1" Index="-1" IsEnabledVariable="Deeds.IsPaid"
        Description="Paid the docks."/>
    <JournalEntry name="Vetoed" AppBundle="Base" StoryPack_1="StoryPack_Main" TurnNo="1" Index="-1" IsEnabledVariable="Deeds.IsVetoed"
        Description="Sent it back."/>
    <JournalEntry name="Signed" AppBundle="Base" StoryPack_1="StoryPack_Main" TurnNo="2" Index="-1" IsEnabledVariable="Deeds.IsSigned"
        Description="Signed it."/>
    <Report name="Stores" AppBundle="Base" StoryPack_1="StoryPack_Main" TurnNo="1"
        Title="Coal, flour, lamp oil, blankets and whatever else was promised to the islands, not delivered"/>)xml";

} // namespace

class JournalTest : public SidesFixture {
protected:
    JournalTest() : SidesFixture({"Journal Panel"}) { Begin(notebook); }

    static JournalPanel& Journal() { return *Ref<JournalPanel>(Panels::Instance()->JournalPanel()); }
    static int PlaceOf(const char* entry) {
        return ArticyDataManager::Find<JournalEntryData>(entry)->Index();
    }
    void Open() {
        Journal().Show();
        game.Wait(1.0);
    }
    void OpenNotes() {
        Open();
        game.Click("Journal/Header/Notepad");
        game.Wait(1.0);
        game.Click("Notes");
    }
    static SaveData Stored() {
        const PersistenceManager& saves = *PersistenceManager::Instance();
        return saves.Folder().Form().LoadDataFromFile(saves.ActiveSaveFile()->path);
    }
};

TEST_F(JournalTest, DecisionsStandUnderTheirTurnTheLatestFirst) {
    ArticyLuaHelper::Run(
        R"(EnableJournalEntry("Paid") EnableJournalEntry("Vetoed") EnableJournalEntry("Paid"))");
    EXPECT_EQ(PlaceOf("Paid"), 0);
    EXPECT_EQ(PlaceOf("Vetoed"), 1);
    ArticyLuaHelper::Run("Deeds.IsSigned = true"); // a turn that hasn't come
    Journal().Setup();
    Open();
    game.Expect("Turn 1");
    game.Expect("Paid the docks.");
    game.ExpectNo("Signed it.");
    EXPECT_EQ(PlaceOf("Signed"), -1);
}

// "The sideboard, not taken" had lost its last word.
TEST_F(JournalTest, ASlipIsAsLongAsTheTitleOfItsReport) {
    ArticyDataManager::Find<ReportData>("Stores")->SetIsDone(true);
    Journal().Setup();
    Open();
    game.Click("Journal/Header/Reports");
    game.Wait(1.0);
    game.Expect("not delivered");
    game.ExpectFit();
}

// The page was blank when the journal was opened again, and nobody thought of the search.
TEST_F(JournalTest, ASearchThatFindsNothingSaysSo) {
    ArticyDataManager::Find<ReportData>("Stores")->SetIsDone(true);
    Journal().Setup();
    Open();
    game.Click("Journal/Header/Reports");
    game.Click("Search/Look");
    game.Type("coal");
    game.Expect("not delivered");
    game.ExpectNo("No such report.");
    game.Type("1");
    game.Expect("No such report.");
}

// Who left the game before its next save lost them.
TEST_F(JournalTest, WhatWasJottedDownIsOnTheDiskAtOnceAndNothingElse) {
    const SaveData before = Stored();
    PersistenceManager::Instance()->ActiveSaveFile()->saveData.campaignName = "Not yet saved";
    OpenNotes();
    game.Type("Ask Orl.");
    EXPECT_EQ(Journal().GetNotesText(), "Ask Orl.");
    EXPECT_EQ(Stored().notes, "");
    game.Press("escape");
    EXPECT_EQ(Stored().notes, "Ask Orl.");
    EXPECT_EQ(Stored().campaignName, before.campaignName);
}

// All that was written since the field was entered had gone. A phone may end what it has put aside.
TEST_F(JournalTest, WhoeverLeavesTheGameWhileHeWritesFindsHisNotes) {
    OpenNotes();
    game.Type("Ask Orl.");
    ComponentCallbacks::NotifyPause(true);
    EXPECT_EQ(Stored().notes, "Ask Orl.");
    game.Type(" Twice.");
    ComponentCallbacks::NotifyQuit();
    EXPECT_EQ(Stored().notes, "Ask Orl. Twice.");
}

// The pause menu opened with the same press.
TEST_F(JournalTest, EscapeEndsTheWritingAndNothingElse) {
    const Ref<EscapeMenuPanel> menu = Panels::Instance()->EscapeMenuPanel();
    OpenNotes();
    game.Press("escape");
    EXPECT_FALSE(Journal().IsNotesInputFieldEnabled());
    EXPECT_FALSE(menu->IsShowing());
    game.Press("escape");
    EXPECT_TRUE(menu->IsShowing());
}

// The outer change stored the old text over the replaced one.
TEST_F(JournalTest, AThirdEmptyLineIsTakenBack) {
    OpenNotes();
    game.Type(" Ask Orl.");
    for (int i = 0; i < 3; ++i)
        game.Press("enter");
    EXPECT_EQ(Journal().GetNotesText(), "Ask Orl.\n\n");
    game.Type("He won't know.");
    EXPECT_EQ(Journal().GetNotesText(), "Ask Orl.\n\nHe won't know.");
}

// The keys went on into a field that nobody saw.
TEST_F(JournalTest, TheStoryGoesOnWhileThePlayerWrites) {
    OpenNotes();
    game.Type("Ask ");
    Journal().Setup();
    game.Wait(1.0);
    game.Type("Orl.");
    game.Expect("Ask Orl.");
    game.Press("escape");
    Journal().Setup();
    game.Wait(1.0);
    game.Expect("Nothing decided yet.");
}

// "Done" left the gamepad in the field, from where the pad leads nowhere; B closed nothing.
TEST_F(JournalTest, AGamepadComesBackToTheButtonThroughWhichItWrites) {
    TakeGamepad();
    Open();
    game.Choose("Journal/Header/Notepad");
    game.Wait(1.0);
    for (const char* key : {"q", "w"}) {
        game.Choose("Write");
        game.Choose(key);
        *key == 'q' ? game.Choose("Row/Done") : game.Pad("east");
        game.Wait(1.0);
        EXPECT_FALSE(ScreenKeyboard::IsOpen());
        EXPECT_EQ(Selected(), "Write");
    }
    EXPECT_EQ(Journal().GetNotesText(), "qw");
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_FALSE(Journal().IsShowing());
}

TEST_F(JournalTest, NotesAreClearedOnlyAfterAQuestion) {
    OpenNotes();
    game.Type("Ask Orl.");
    game.Click("Clear");
    game.Click("No");
    game.Wait(1.0);
    EXPECT_EQ(Journal().GetNotesText(), "Ask Orl.");
    game.Click("Clear");
    game.Click("Yes");
    game.Wait(1.0);
    EXPECT_EQ(Stored().notes, "");
}
