#include "core/settings/LocalPlayerSettings.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoiceOptionData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/TextMarkup.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Button.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/MenuFixture.h"
#include "ui/menus/SkipProloguePanel.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/menus/saves/TemplateSaveFile.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "util/Managers.h"

#include <algorithm>

using namespace std::chrono_literals;

namespace {

// Saved evenings in the game's own menus.
class SavePagesTest : public MenuFixture {
protected:
    // A player who has finished a story may save by hand.
    SavePagesTest() { LocalPlayerSettings::SetInt("IsMainStoryPackFinished", 0); }

    void BackToMenu() {
        game.Click("Header/Back");
        game.Expect("New Game");
        game.Wait(1.0);
    }
    void EnterStory() {
        game.Click("Orrisk Mode");
        game.Click("Start Story");
        game.WaitUntil([] { return !GameManager::Instance()->IsInMainMenu() && GameManager::IsReady(); },
                       "the story to be ready");
        game.Wait(1.0);
    }
    // There are Alpha and Beta.
    void DeleteCampaignBeingPlayed() {
        BeginCampaign("Alpha");
        BackToMenu();
        game.Wait(2.0);
        BeginCampaign("Beta");
        EnterStory();
        Panels::Instance()->EscapeMenuPanel()->OpenPage("Load");
        game.Wait(1.0);
        game.Click("Delete Campaign");
        game.Click("Yes");
        game.Wait(0.5);
    }
    static std::vector<std::string> NamesOf(const std::string& campaign) {
        std::vector<std::string> names;
        for (const Ref<SaveFile>& save : Saves().AllSaveFiles())
            if (save->saveData.campaignName == campaign &&
                save->saveData.saveFileType != SaveFileType::Active)
                names.push_back(save->fileName);
        return names;
    }
};

} // namespace

// Continue offered what was gone, and started another campaign's game.
TEST_F(SavePagesTest, ContinueGoesOverToACampaignThatIsStillThere) {
    BeginCampaign("Alpha");
    BackToMenu();
    game.Wait(2.0);
    BeginCampaign("Beta");
    BackToMenu();
    game.Click("Load");
    game.Wait(0.5);
    game.Click("Delete Save");
    game.Click("Yes");
    game.Wait(0.5);
    EXPECT_EQ(Campaign().campaignName, "Alpha");
    EXPECT_TRUE(NamesOf("Beta").empty());
    game.ExpectNo("Beta");
    game.Click("Delete Campaign");
    game.Click("Yes");
    game.Expect("No evening has been saved yet.");
    game.Click("Header/Back");
    game.ExpectNo("Continue");
}

TEST_F(SavePagesTest, AFoldedCampaignStaysFoldedWhenThePageOpensAgain) {
    BeginCampaign("Alpha");
    BackToMenu();
    game.Click("Load");
    game.Expect("just now");
    game.Click("Alpha");
    game.ExpectNo("just now");
    game.Click("Header/Back");
    game.Wait(0.5);
    game.Click("Load");
    game.Wait(0.5);
    game.ExpectNo("just now");
    game.Click("Alpha");
    game.Expect("just now");
}

// "Delete" stood between them, and what was loaded was another save. Back from "Load" the oldest was chosen.
TEST_F(SavePagesTest, AStepAsideFromASaveLeadsToWhatLoadsItAndBack) {
    BeginCampaign("Alpha");
    BackToMenu();
    game.Wait(2.0);
    BeginCampaign("Beta");
    BackToMenu();
    game.Choose("Load");
    game.Wait(0.2);
    game.Pad("south"); // twice, as one does
    game.Wait(0.5);
    game.ExpectNo("Choose a story");
    // To the older one, and back to the newer.
    for (const char* button :
         {"left", "down", "down", "right", "left", "up", "up", "right", "left", "right", "south"}) {
        game.Wait(0.5);
        game.Pad(button);
    }
    game.Expect("Choose a story");
    EXPECT_EQ(Campaign().campaignName, "Beta");
}

// The frame stood on what deletes the next save, or the next campaign.
TEST_F(SavePagesTest, AfterADeletionASaveIsFramed) {
    for (const char* name : {"Alpha", "Beta", "Gamma", "Delta"}) {
        BeginCampaign(name);
        BackToMenu();
        game.Wait(2.0);
    }
    game.Choose("Load");
    for (const char* way : {"Delete Save", "Delete Campaign"}) {
        SCOPED_TRACE(way);
        game.Wait(0.5);
        game.Choose(way);
        game.Choose("Yes");
        game.Wait(0.1);
        game.Pad("south"); // twice, as one does
        game.Wait(0.5);
        const SceneObject* framed = Selection::Current();
        ASSERT_TRUE(framed && framed->Get<TemplateSaveFile>()) << (framed ? framed->Path() : "nothing");
    }
}

// What came from the cloud, or was just written, changed what the next press on "Load" would load.
TEST_F(SavePagesTest, ASaveThatIsAddedMovesNothing) {
    for (const char* name : {"Alpha", "Beta"}) {
        BeginCampaign(name);
        BackToMenu();
        game.Wait(2.0);
    }
    const auto chosen = [] {
        for (const TemplateSaveFile* row :
             Panels::Instance()->MainMenuPanel()->Object().GetInChildren<TemplateSaveFile>())
            if (row->IsOn() && row->Object().Get<Toggle>()->Value())
                return row->CurrentSaveFile()->saveData.campaignName;
        return std::string();
    };
    const auto add = [](const std::string& campaign, SaveFileType type) {
        for (const Ref<SaveFile>& save : std::vector(Saves().AllSaveFiles()))
            if (save->saveData.campaignName == campaign &&
                save->saveData.saveFileType == SaveFileType::Autosave) {
                Saves().LoadSaveFile(save);
                Saves().ActiveSaveFile()->CopyTo(type);
            }
    };
    game.Choose("Load");
    for (const char* button : {"left", "down", "down", "right"}) { // by the older save to what loads it
        game.Wait(0.5);
        game.Pad(button);
    }
    ASSERT_EQ(chosen(), "Alpha");
    for (const char* framed : {"Load Save", "a save"}) {
        SCOPED_TRACE(framed);
        const SceneObject* const before = Selection::Current();
        for (const SaveFileType type :
             {SaveFileType::ManualSave, SaveFileType::Autosave}) // this one replaces
            for (const char* campaign : {"Beta", "Alpha"}) {
                add(campaign, type);
                game.Wait(1.1);
                EXPECT_EQ(Selection::Current(), before);
                EXPECT_EQ(chosen(), "Alpha");
            }
        Panels::Instance()->MainMenuPanel()->SetupSaveLoadPages(); // as when the cloud gets ready
        game.Wait(0.5);
        EXPECT_EQ(Selection::Current(), before);
        EXPECT_EQ(chosen(), "Alpha");
        game.Pad("left");
        game.Wait(0.5);
    }
}

// Only who plays on brings it back.
TEST_F(SavePagesTest, ACampaignThatIsDeletedWhileItIsPlayedStaysDeleted) {
    DeleteCampaignBeingPlayed();
    game.Click("Header/Back");
    game.Wait(0.5);
    game.Press("escape");
    game.Click("Main Menu");
    game.Click("Yes");
    game.Expect("New Game");
    EXPECT_EQ(Campaign().campaignName, "Alpha");
    EXPECT_TRUE(NamesOf("Beta").empty());
}

// The next autosave was written under the other campaign's name, and took the place of its own.
TEST_F(SavePagesTest, TheCampaignBeingPlayedOutlivesItsSaves) {
    DeleteCampaignBeingPlayed();
    const std::vector<std::string> others = NamesOf("Alpha");
    EXPECT_TRUE(NamesOf("Beta").empty());
    EXPECT_EQ(Campaign().campaignName, "Beta");
    Saves().Autosave();
    game.Wait(0.5);
    EXPECT_EQ(NamesOf("Alpha"), others);
    EXPECT_EQ(NamesOf("Beta").size(), 1u);
}

TEST_F(SavePagesTest, ASecondPressOnSaveWritesNoSecondSave) {
    BeginCampaign("Alpha");
    EnterStory();
    const auto countByHand = [] {
        return std::ranges::count_if(Saves().AllSaveFiles(), [](const Ref<SaveFile>& save) {
            return save->saveData.saveFileType == SaveFileType::ManualSave;
        });
    };
    Panels::Instance()->EscapeMenuPanel()->OpenPage("Save");
    game.Wait(1.0);
    Button& save =
        *Panels::Instance()->EscapeMenuPanel()->Object().Find("Frame/Pages/Save/Form/Save")->Get<Button>();
    save.onClick.Raise();
    save.onClick.Raise();
    game.Expect("just now");
    save.onClick.Raise();
    game.Wait(0.5);
    EXPECT_EQ(countByHand(), 1);

    game.Click("just now");
    game.Click("Overwrite");
    game.Click("Yes");
    game.Wait(0.5);
    EXPECT_EQ(countByHand(), 1);
}

// It stayed as it was when the menu opened.
TEST_F(SavePagesTest, SaveCanBeUsedWheneverTheStoryRests) {
    BeginCampaign("Alpha");
    EnterStory();
    Panels::Instance()->PrologueEpiloguePanel()->Hide(); // nobody saves by hand in it
    EscapeMenuPanel& menu = *Panels::Instance()->EscapeMenuPanel();
    menu.Show();
    game.Wait(1.0);
    const auto canSave = [&menu] {
        for (Button* const button : menu.Object().GetInChildren<Button>())
            if (button->Object().Name() == "Save")
                return button->IsInteractable();
        return false;
    };
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    const Ref<RunningPart> part = MakeShared<RunningPart>();
    EXPECT_TRUE(canSave());
    flow->OnStoryFragmentStart(part);
    game.Wait(0.1);
    EXPECT_FALSE(canSave());
    flow->FinishStoryFragment(part);
    game.Wait(1.0);
    EXPECT_TRUE(canSave());
}

// By mouse, by touch and with a gamepad.
TEST_F(SavePagesTest, AnEveningIsSavedLoadedAndDeletedWithEveryDevice) {
    const std::pair<const char*, std::function<void(const std::string&)>> devices[] = {
        {"Mouse", [this](const std::string& name) { game.Click(name); }},
        {"Finger", [this](const std::string& name) { game.Tap(name); }},
        {"Gamepad", [this](const std::string& name) { game.Choose(name); }},
    };
    for (const auto& [device, use] : devices) {
        SCOPED_TRACE(device);
        const auto press = [this, &use](const std::string& name) {
            use(name);
            game.Wait(0.5);
        };
        BeginCampaign(device);
        game.Wait(1.0);
        press("Orrisk Mode");
        press("Skip the prologue");
        press("Start Story");
        press("So it was");
        press("Yes");
        game.Expect("The official photograph");
        game.Wait(3.0);
        // Nobody saves by hand in the conversation that follows.
        ArticyDataManager::Find<CharacterCustomizationPanelData>("Kastmoor_Photograph")
            ->characterCustomizationPanelProperties.conversationOnFinish.clear();
        ArticyDataManager::Find<ConversationData>("Keys")->SetIsDone(true);
        press("Done");
        press("Yes");
        game.Expect("Budget");
        game.Wait(3.0);
        Panels::Instance()->EscapeMenuPanel()->Show();
        game.Wait(1.0);
        press("Save");
        press("Form/Save");
        press("just now");
        press("Overwrite");
        press("Yes");
        press("Header/Back");
        press("Load");
        press("Load Save");
        WaitForScene();
        game.Expect("Budget");
        game.Wait(3.0);
        Panels::Instance()->EscapeMenuPanel()->Show();
        game.Wait(1.0);
        press("Load");
        press("Delete Save");
        press("Yes");
        press("Header/Back");
        press("Main Menu");
        press("Yes");
        game.WaitUntil([] { return GameManager::Instance()->IsInMainMenu() && GameManager::IsReady(); },
                       "the menu");
        game.Expect("New Game");
        game.Wait(1.0);
        press("Load");
        while (!NamesOf(device).empty()) {
            press("Delete Save");
            press("Yes");
        }
        game.Expect("No evening has been saved yet.");
        press("Header/Back");
    }
}

// The story's state in the file has to be read before anything else changes.
TEST_F(SavePagesTest, ADamagedSaveCostsNothing) {
    BeginCampaign("Alpha");
    BackToMenu();
    game.Wait(2.0);
    BeginCampaign("Beta");
    BackToMenu();
    for (const Ref<SaveFile>& save : Saves().AllSaveFiles())
        if (save->saveData.campaignName == "Beta" && save->saveData.saveFileType != SaveFileType::Active)
            save->saveData.variables = "Variable = {";
    game.Click("Load");
    game.Wait(0.5);
    game.Click("Load Save");
    game.Expect("This save can't be loaded");
    game.Click("OK");
    EXPECT_EQ(Campaign().campaignName, "Beta");
    game.Expect("Alpha");
}

// It opened without a word, and the next save dropped what this version doesn't know.
TEST_F(SavePagesTest, ASaveOfANewerVersionIsKeptBeforeItIsPlayedOn) {
    BeginCampaign("Alpha");
    BackToMenu();
    const std::string path = Saves().ActiveSaveFile()->path;
    std::string newer;
    Files::Read(path, newer);
    ReplaceAll(newer, "\"version\": \"" + Device::ApplicationVersion(),
               "\"moons\": 2,\n    \"version\": \"0.10.0");
    Files::Replace(path, newer);
    Saves().InitializeSaveFiles();
    for (const char* answer : {"Row/First", "Row/Main"}) {
        game.Click("Menu/Continue");
        game.Wait(0.5);
        game.Expect("0.10.0, which is newer than this game");
        game.Click(answer);
        game.Wait(0.5);
    }
    game.Expect("Choose a story");
    std::string kept;
    Files::Read(game.DataFolder() + "/newer/" + Saves().ActiveSaveFile()->fileName, kept);
    EXPECT_EQ(kept, newer);
}

// The menu took ten seconds to show such a name. Campaigns are told apart by all of it.
TEST_F(SavePagesTest, NamesOfAnyLengthAreShownAtOnce) {
    std::string marks = "a";
    for (int i = 0; i < 30'000; ++i)
        marks += "\u0301";
    EXPECT_LT(SaveWords::Shown(marks).size(), 110u);
    EXPECT_EQ(SaveWords::Shown("Ärzte über Öltürme"), "Ärzte über Öltürme");
}

// A campaign called "<b>" had no name to be seen.
TEST_F(SavePagesTest, NamesAreShownAsTheyWereTyped) {
    for (const char* name : {"<b>", "<size=1>A", "{fade}", "I <3 Rayne"}) {
        std::string shown = TextMarkup(SaveWords::Shown(name), true).text;
        ReplaceAll(shown, "\u2060", "");
        EXPECT_EQ(shown, name);
    }
}

// Whoever skips the prologue is asked what it remembers, and nothing else.
TEST_F(SavePagesTest, TheSkippedPrologueDecidesWhatThePrologueDecides) {
    BeginCampaign("Alpha");
    for (const Ref<StoryPackData>& pack : ArticyDataManager::StoryPackData()) {
        const auto& configuration = pack->storyPackConfigurationProperties;
        if (configuration.prologueSkip.empty())
            continue; // everybody reads it
        std::vector<std::string> remembered;
        const auto prologue = DialogueState::FindConversation(configuration.prologueConversation);
        for (const DialogueEntry& entry : prologue->entries)
            if (entry.script.find("Past.") != std::string_view::npos)
                remembered.push_back(ArticyLuaHelper::ConvertExpression(entry.script));
        std::vector<std::string> asked;
        for (const auto& option : ArticyDataManager::CarouselChoiceOptionData()) {
            const std::string& instruction = option->carouselChoiceOptionProperties.instruction;
            if (!option->nameInDatabase.starts_with(configuration.prologueSkip) || instruction.empty())
                continue;
            asked.push_back(ArticyLuaHelper::ConvertExpression(instruction));
            ArticyLuaHelper::RunInstant(instruction);
        }
        std::ranges::sort(remembered);
        std::ranges::sort(asked);
        EXPECT_EQ(asked, remembered) << pack->nameInDatabase;
    }
    EXPECT_TRUE(game.Log().Errors().empty()) << "the menu can't do what the prologue does";
}

TEST_F(SavePagesTest, TheLatestAnswerOfASkippedPrologueCounts) {
    BeginCampaign("Alpha");
    const Ref<SkipProloguePanel> panel = Panels::Instance()->SkipProloguePanel();
    int canceled = 0;
    panel->Setup([] {}, [&canceled] { ++canceled; });
    const std::size_t count = panel->SelectedOptions().size();
    game.Click("Next Option");
    game.Click("Next Option");
    EXPECT_EQ(panel->SelectedOptions().size(), count);
    EXPECT_EQ(panel->SelectedOptions().back()->nameInDatabase, "Kastmoor_Skip_Birthplace_3");
    panel->OnCloseButtonClick();
    EXPECT_EQ(canceled, 1);
    panel->Setup([] {}, [] {});
    EXPECT_EQ(panel->SelectedOptions().front()->nameInDatabase, "Kastmoor_Skip_Birthplace_1");
}

TEST(SaveWordsTest, TellsHowLongAgoAnEveningWas) {
    const LocalTime now = std::chrono::local_days(std::chrono::year(2026) / 1 / 15) + 1h;
    const std::pair<std::chrono::milliseconds, const char*> cases[] = {
        {-5min, ""},
        {10s, "just now"},
        {1min, "1 minute ago"},
        {59min, "59 minutes ago"},
        {2h, "yesterday"},
        {24h, "yesterday"},
        {4 * 24h, "4 days ago"},
        {14 * 24h, "2 weeks ago"},
        {37 * 24h, "5 weeks ago"},
        {90 * 24h, "3 months ago"},
        {800 * 24h, "2 years ago"},
    };
    for (const auto& [passed, words] : cases)
        EXPECT_EQ(SaveWords::HowLongAgo(now - passed, now), words);
}
