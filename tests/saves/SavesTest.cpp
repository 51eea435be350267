#include "core/settings/LocalPlayerSettings.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/ComponentCallbacks.h"
#include "platform/scene/Task.h"
#include "saves/PrologueSettings.h"
#include "saves/SaveJson.h"
#include "saves/SaveRetention.h"
#include "startup/GameFixture.h"
#include "support/FileSizeLimit.h"
#include "support/PulledPlug.h"
#include "ui/menus/saves/CampaignLoader.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <optional>

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

class SavesTest : public GameFixture {
protected:
    void SetUp() override { Start(); }

    std::string Read(const std::string& name) {
        std::string content;
        Files::Read(folder / name, content);
        return content;
    }
    void Write(const std::string& name, SaveData record) {
        Files::Replace(folder / name, SaveJson::Write(record, SaveJson::Layout::Indented));
    }
    // As after a scene load.
    void ListAgain() {
        LocalPlayerSettings::Reset();
        Saves().InitializeSaveFiles();
    }

    static SaveData Record(SaveFileType type, const std::string& campaign, int turnNo = 1) {
        SaveData record;
        record.saveFileType = type;
        record.campaignName = campaign;
        record.turnNo = turnNo;
        return record;
    }
    // Those that a player can see.
    std::vector<std::string> ListedCampaigns() {
        std::vector<std::string> campaigns;
        for (const Ref<SaveFile>& save : Saves().AllSaveFiles())
            if (save->saveData.saveFileType != SaveFileType::Active)
                campaigns.push_back(save->saveData.campaignName + " " +
                                    std::to_string(static_cast<int>(save->saveData.saveFileType)));
        std::sort(campaigns.begin(), campaigns.end());
        return campaigns;
    }

    static Ref<SaveFile> AutosaveOf(const std::string& campaign) {
        const std::vector<Ref<SaveFile>>& saves = Saves().AllSaveFiles();
        return *std::ranges::find_if(saves, [&](const Ref<SaveFile>& save) {
            return save->saveData.saveFileType == SaveFileType::Autosave &&
                   save->saveData.campaignName == campaign;
        });
    }

    // Does the work again and again, each time killed one write later, and looks at what the next start
    // finds.
    void PullThePlugBeforeEachWrite(const std::function<void()>& work, const std::function<void()>& look) {
        namespace fs = std::filesystem;
        const TemporaryFolder before;
        fs::copy(folder.Path(), before.Path(), fs::copy_options::recursive);
        bool isDone = false;
        for (int writes = 0; !isDone; ++writes) {
            ASSERT_LT(writes, 20);
            for (const auto& entry : fs::directory_iterator(folder.Path()))
                fs::remove_all(entry);
            fs::copy(before.Path(), folder.Path(), fs::copy_options::recursive);
            ListAgain();
            isDone = RunApart([&] {
                PulledPlug::After(writes);
                work();
            });
            ListAgain();
            SCOPED_TRACE(writes);
            look();
        }
    }
};

} // namespace

// Files of players: names, keys and their order must never change.
TEST_F(SavesTest, ANewRecordHasEveryKeyInItsPlace) {
    SaveData record;
    record.lastModified = "05-03-2024_14-07-09";
    record.entityUpdates.push_back(
        {"Roofs", "IsDone", "True\xFF"}); // one bad byte must not refuse a whole save
    WarSaveData::WarTokenSaveData unit;
    unit.rotation = 0.1f;
    unit.tokenStatusEffects = {WarTokenStatusEffectType::Bombed};
    record.warSaveData.warTokenSaveData.push_back(unit);
    const std::string text = SaveJson::Write(record, SaveJson::Layout::Compact);
    EXPECT_EQ(
        text,
        R"({"saveFileType":5,"campaignName":"","currentStoryPack":"","turnNo":-1,"saveFileName":"",)"
        R"("sceneBuildIndex":0,"lastModified":"05-03-2024_14-07-09","version":"","isVersionMismatched":false,)"
        R"("isOrriskModeOn":true,"notes":"","warSaveData":{"warFragmentName":"","warTokenSaveData":[{"guid":"",)"
        R"("unitTypeName":"","tileName":"","allegiance":0,"remainingOrganization":0,"rotation":0.1,)"
        R"("isDeployedWithInstruction":false,"tokenStatusEffects":[1]}],"warBattleSaveData":[],)"
        R"("warObjectiveSaveData":[],"warTileSaveData":[],"tileAllegianceChangeSaveData":[],)"
        R"("warStartBattleEventSaveData":[],"begunWarFragmentName":"","warCountSaveData":[]},"variables":"",)"
        "\"entityUpdates\":[{\"nameInDatabase\":\"Roofs\",\"fieldName\":\"IsDone\",\"fieldValue\":"
        "\"True\uFFFD\"}]}");
    EXPECT_EQ(SaveJson::Write(SaveJson::Read(text), SaveJson::Layout::Compact), text);

    const SaveData old = SaveJson::Read(
        R"({"saveFileType": 0, "campaignName": "", "variables": "", "turnNo": 4, "unknown": {}, "notes": 7})");
    EXPECT_EQ(old.turnNo, 4);
    EXPECT_TRUE(old.isOrriskModeOn);
    EXPECT_EQ(old.notes, "");

    const SaveData strange =
        SaveJson::Read(R"({"saveFileType": 0, "campaignName": "", "variables": "", "turnNo": 4294967300, )"
                       R"("warSaveData": {"warTokenSaveData": [)"
                       R"({"allegiance": 7}, {"guid": "a", "tokenStatusEffects": [99, 1]}]}})");
    EXPECT_EQ(strange.turnNo, SaveData().turnNo); // not the 4 that is left of it in an int
    ASSERT_EQ(strange.warSaveData.warTokenSaveData.size(), 1u);
    EXPECT_EQ(strange.warSaveData.warTokenSaveData.front().tokenStatusEffects.size(), 1u);
}

TEST_F(SavesTest, BothEncodingsReadWhatTheyWrote) {
    for (const auto type :
         {SaveLoadMethodFactory::SaveLoadType::JSON, SaveLoadMethodFactory::SaveLoadType::BINARY}) {
        const auto method = SaveLoadMethodFactory::CreateMethod(type);
        const std::string path = folder / "tried" + std::string(method->GetFileExtension());
        method->SaveDataToFile(path, Record(SaveFileType::ManualSave, "Spring \"24\"\n"));
        EXPECT_EQ(method->LoadDataFromFile(path).campaignName, "Spring \"24\"\n");
        std::string content;
        Files::Read(path, content);
        Files::Replace(path, content.substr(0, content.size() - 3));
        EXPECT_THROW(method->LoadDataFromFile(path), SaveFileCorrupted);
        Files::Replace(path, "");
        EXPECT_THROW(method->LoadDataFromFile(path), SaveFileCorrupted);
    }
}

TEST_F(SavesTest, OfEachGroupTheNewestStays) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    for (int i = 0; i < 2; ++i) { // within one second: a name that is taken gets the next one
        Saves().Autosave();
        Step(2);
        Saves().TurnSave();
        Step(2);
    }
    Saves().ManualSave("Mine");
    Step(2);
    Saves().ManualSave("Mine");
    Step(2);
    EXPECT_EQ(ListedCampaigns(), (std::vector<std::string>{"Spring 0", "Spring 2", "Spring 3", "Spring 3"}));

    Saves().CreateNewCampaign("Autumn");
    Wait(1.0);
    const std::vector<std::string> both = {"Autumn 0", "Spring 0", "Spring 2", "Spring 3", "Spring 3"};
    EXPECT_EQ(ListedCampaigns(), both);
    ListAgain();
    EXPECT_EQ(ListedCampaigns(), both);
    EXPECT_EQ(SaveFileNames().size(), 6u);
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Autumn");
}

// One conversation in a look back at the first story cost the second one its month.
TEST_F(SavesTest, EachStoryOfACampaignKeepsItsAutosave) {
    const auto autosave = [](const char* storyPack) {
        SaveData record = Record(SaveFileType::Autosave, "Spring");
        record.currentStoryPack = storyPack;
        return MakeShared<SaveFile>("", storyPack, record);
    };
    const Ref<SaveFile> choice = autosave("");
    const Ref<SaveFile> first = autosave("StoryPack_Main");
    const Ref<SaveFile> second = autosave("StoryPack_Vexla");
    const std::vector<Ref<SaveFile>> all = {choice, first, second};
    using Saves = std::vector<Ref<SaveFile>>;
    EXPECT_EQ(SaveRetention::GetFilesToCleanUp(all, autosave("StoryPack_Main")), (Saves{choice, first}));
    EXPECT_EQ(SaveRetention::GetFilesToCleanUp(all, autosave("")), Saves{choice});
}

// After a look back at April, December's notes were April's; and those of the last minutes went with another
// campaign.
TEST_F(SavesTest, NotesStayWithTheSaveInWhichTheyWereWritten) {
    const auto note = [](const std::string& text) { Saves().ActiveSaveFile()->saveData.notes = text; };
    const auto noted = [this](SaveFileType type) {
        ListAgain();
        for (const Ref<SaveFile>& save : Saves().AllSaveFiles())
            if (save->saveData.campaignName == "Spring" && save->saveData.saveFileType == type)
                return save->saveData.notes;
        return std::string("no such save");
    };
    Saves().CreateNewCampaign("Spring");
    Saves().ManualSave("April");
    Wait(1.0);
    const Ref<SaveFile> april = Saves().AllSaveFiles().back();
    Saves().Autosave();
    Wait(1.0);
    note("December");
    Saves().LoadSaveFile(april);
    note("April");
    Saves().ActiveSaveFile()->SaveNotes();
    Quit();
    Start();
    Saves().CreateNewCampaign("Autumn");
    EXPECT_EQ(noted(SaveFileType::Autosave), "December");
    EXPECT_EQ(noted(SaveFileType::ManualSave), "April");
}

// "Continue" kept what had been noted since, and "Load" on the same evening lost it.
TEST_F(SavesTest, WhoeverLoadsTheSaveThatHePlaysKeepsHisNotes) {
    Saves().CreateNewCampaign("Spring");
    Saves().ActiveSaveFile()->saveData.notes = "Ask Orl.";
    Saves().LoadSaveFile(AutosaveOf("Spring"));
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.notes, "Ask Orl.");
}

// Each scene load lists the saves. Another program may have written some of them, and what the campaign has
// not saved is forgotten.
TEST_F(SavesTest, AListingReadsOnlyWhatHasChanged) {
    const std::string kept = "ManualSave_05-03-2024_14-07-09.json";
    const std::string replaced = "ManualSave_05-03-2024_14-07-10.json";
    Write(kept, Record(SaveFileType::ManualSave, "Spring"));
    Write(replaced, Record(SaveFileType::ManualSave, "Summer"));
    ListAgain();
    const auto find = [](const std::string& name) {
        return *std::ranges::find(Saves().AllSaveFiles(), name,
                                  [](const auto& save) { return save->fileName; });
    };
    const Ref<SaveFile> first = find(kept);
    Saves().AddEntityUpdate("Roofs", "IsDone", "True");
    Write(replaced, Record(SaveFileType::ManualSave, "Winter")); // of the same size
    ListAgain();
    EXPECT_EQ(find(kept), first);
    EXPECT_EQ(find(replaced)->saveData.campaignName, "Winter");
    EXPECT_TRUE(Saves().ActiveSaveFile()->saveData.entityUpdates.empty());
}

// A turn save stays for each turn and a final save for each story, whenever they were made.
TEST_F(SavesTest, ANewSaveReplacesTheOthersOfItsGroup) {
    int second = 50;
    const auto add = [&](SaveFileType type, const std::string& story, int turnNo) {
        SaveData save = Record(type, "Spring", turnNo);
        save.currentStoryPack = story;
        save.lastModified = "05-03-2024_14-07-" + std::to_string(second--); // the clock goes back
        const std::string name = "Save" + std::to_string(second) + ".json";
        Write(name, save);
        Saves().AddSaveFile(Saves().Folder().Read(folder / name));
    };
    for (const char* story : {"Main", "Vexla", "Vexla"})
        add(SaveFileType::FinalSave, story, 3);
    for (const int turnNo : {4, 5, 5, 6})
        add(SaveFileType::TurnSave, "Main", turnNo);
    std::vector<std::string> left = SaveFileNames();
    std::erase(left, Saves().ActiveSaveFile()->fileName);
    EXPECT_EQ(left, (std::vector<std::string>{"Save43.json", "Save44.json", "Save46.json", "Save47.json",
                                              "Save49.json"}));
    ListAgain();
    EXPECT_EQ(SaveFileNames().size(), 6u);
}

// The cloud names its saves, and must not lead to any other file.
TEST_F(SavesTest, OnlyBareNamesOfSavesHaveAPath) {
    EXPECT_EQ(SaveFolder::PathOf("Autosave_01-01-2024_00-00-00.json"),
              folder / "Autosave_01-01-2024_00-00-00.json");
    for (const char* name :
         {"", ".json", "../a.json", "/etc/a.json", "a/b.json", "a\\b.json", "playersettings.dat"})
        EXPECT_EQ(SaveFolder::PathOf(name), "") << name;
}

TEST_F(SavesTest, AFullDiskLosesNothingAndIsTold) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    const std::vector<std::string> before = SaveFileNames();
    const bool isSound = RunApart([&] {
        const FileSizeLimit fullDisk(500);
        int callbacks = 0;
        Saves().Autosave([&] { ++callbacks; });
        Saves().ManualSave("Mine", [&] { ++callbacks; });
        Wait(1.0);
        EXPECT_EQ(callbacks, 2); // callers give the input back there
        EXPECT_EQ(Told(), std::vector<std::string>{"The game could not be saved"});
        EXPECT_EQ(ListedCampaigns(), std::vector<std::string>{"Spring 0"});
    });
    EXPECT_TRUE(isSound);
    EXPECT_EQ(SaveFileNames(), before);
    ListAgain();
    EXPECT_EQ(ListedCampaigns(), std::vector<std::string>{"Spring 0"});
}

// There was room again, but no "Save" in Orrisk Mode: the last conversation was gone. A phone only tells that
// the game is put aside, and may end it then.
TEST_F(SavesTest, WhatAFullDiskRefusedIsWrittenWhenThePlayerLeaves) {
    StartInKastmoor();
    const std::function<void()> ways[] = {
        [this] { Quit(); },
        [] {
            ComponentCallbacks::NotifyPause(true);
            // The player may come back to the conversation.
            EXPECT_EQ(Saves().ActiveSaveFile()->saveData.entityUpdates.size(), 1u);
        }};
    for (const std::function<void()>& leave : ways) {
        const bool isSound = RunApart([&] {
            std::optional<FileSizeLimit> fullDisk(500);
            DialogueState::WriteVariable("Game.Gold", 77);
            Saves().Autosave();
            Wait(1.0);
            fullDisk.reset();
            DialogueState::WriteVariable("Game.Gold", 88); // of a conversation that hasn't ended
            Saves().AddEntityUpdate("Roofs", "IsDone", "True");
            leave();
        });
        EXPECT_TRUE(isSound);
        ListAgain();
        EXPECT_EQ(ListedCampaigns(), std::vector<std::string>{"Spring 0"});
        for (const Ref<SaveFile>& save : Saves().AllSaveFiles()) {
            EXPECT_NE(save->saveData.variables.find("[\"Game.Gold\"]=77"), std::string::npos)
                << save->fileName;
            EXPECT_TRUE(save->saveData.entityUpdates.empty()) << save->fileName;
        }
        DialogueState::WriteVariable("Game.Gold", 10);
        Saves().Autosave();
        Wait(1.0);
    }
}

// The other one's smaller save still fitted, and took the last conversation's place.
TEST_F(SavesTest, ANearlyFullDiskKeepsTheLastConversation) {
    Saves().CreateNewCampaign("Autumn");
    StartInKastmoor();
    const bool isSound = RunApart([this] {
        std::optional<FileSizeLimit> nearlyFullDisk(20'000);
        DialogueState::WriteVariable("Game.Motto", std::string(20'000, 'a'));
        Saves().Autosave();
        Wait(1.0);
        Enter("Kastmoor", [] { Saves().LoadSaveFile(AutosaveOf("Autumn")); });
        nearlyFullDisk.reset();
        Quit();
    });
    EXPECT_TRUE(isSound);
    ListAgain();
    EXPECT_NE(AutosaveOf("Spring")->saveData.variables.find("aaaa"), std::string::npos);
}

// Whoever deletes a campaign to make room doesn't want it back.
TEST_F(SavesTest, WhatAFullDiskRefusedGoesWithItsCampaign) {
    Saves().CreateNewCampaign("Autumn");
    StartInKastmoor();
    const bool isSound = RunApart([this] {
        std::optional<FileSizeLimit> fullDisk(500);
        Saves().Autosave();
        Wait(1.0);
        fullDisk.reset();
        const std::vector<Ref<SaveFile>> saves = Saves().AllSaveFiles();
        for (const Ref<SaveFile>& save : saves)
            if (save->saveData.saveFileType != SaveFileType::Active &&
                save->saveData.campaignName == "Spring")
                save->Delete();
        CampaignLoader::SettleActiveSave();
        Quit();
    });
    EXPECT_TRUE(isSound);
    ListAgain();
    EXPECT_EQ(ListedCampaigns(), std::vector<std::string>{"Autumn 0"});
}

// The disk was still full on the title page, and there was room when the player went on.
TEST_F(SavesTest, WhatAFullDiskRefusedIsContinued) {
    StartInKastmoor();
    const bool isSound = RunApart([this] {
        std::optional<FileSizeLimit> fullDisk(500);
        DialogueState::WriteVariable("Game.Gold", 77);
        Saves().Autosave();
        Wait(1.0);
        Enter("Main Menu");
        fullDisk.reset();
        Enter("Kastmoor", [] { Saves().LoadSaveFile(Saves().ActiveSaveFile()); });
        EXPECT_EQ(DialogueState::ReadVariable("Game.Gold").AsText(), "77");
    });
    EXPECT_TRUE(isSound);
}

// There was room again, but the epilogue began anew the next day, also where the next story had begun since.
TEST_F(SavesTest, TheEndThatAFullDiskRefusedIsKept) {
    StartInKastmoor();
    const bool isSound = RunApart([this] {
        std::optional<FileSizeLimit> fullDisk(500);
        Saves().FinalSave();
        Wait(1.0);
        Enter("Main Menu");
        fullDisk.reset();
        Saves().SaveActive();
    });
    EXPECT_TRUE(isSound);
    ListAgain();
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.sceneBuildIndex, 0);
    EXPECT_EQ(ListedCampaigns(), (std::vector<std::string>{"Spring 0", "Spring 4"}));
}

// Its scene came up with the campaign before in it.
TEST_F(SavesTest, AFullDiskLoadsNoOtherCampaign) {
    Saves().CreateNewCampaign("Autumn");
    StartInKastmoor();
    const bool isSound = RunApart([this] {
        const FileSizeLimit fullDisk(500);
        const std::vector<Ref<SaveFile>> saves = Saves().AllSaveFiles();
        const auto autumn = std::ranges::find_if(
            saves, [](const Ref<SaveFile>& save) { return save->saveData.campaignName == "Autumn"; });
        Enter("Kastmoor", [autumn] { Saves().LoadSaveFile(*autumn); });
        EXPECT_TRUE(GameManager::Instance()->IsInMainMenu());
        EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Spring");
    });
    EXPECT_TRUE(isSound);
}

// Where another campaign begins or is loaded, each keeps its notes and its place in a prologue.
TEST_F(SavesTest, EachCampaignKeepsItsPlaceWheneverThePlugIsPulled) {
    const char* place = PrologueSettings::dialogueFragment;
    const auto answer = [place](int entry) {
        LocalPlayerSettings::SetInt(place, entry);
        LocalPlayerSettings::Save();
    };
    Saves().CreateNewCampaign("Winter"); // deleted before another one gets its name
    answer(9);
    Saves().CreateNewCampaign("Autumn");
    answer(7);
    Saves().CreateNewCampaign("Spring");
    answer(5);
    AutosaveOf("Winter")->Delete();
    const std::function<void()> ways[] = {[] { Saves().LoadSaveFile(AutosaveOf("Autumn")); },
                                          [] { Saves().CreateNewCampaign("Winter"); }};
    for (std::size_t way = 0; way < std::size(ways); ++way) {
        const std::string notes = "Ask Orl. " + std::to_string(way);
        Saves().ActiveSaveFile()->saveData.notes = notes;
        Saves().ActiveSaveFile()->SaveNotes();
        PullThePlugBeforeEachWrite(ways[way], [&] {
            const std::string campaign = Saves().ActiveSaveFile()->saveData.campaignName;
            EXPECT_EQ(LocalPlayerSettings::GetInt(place), campaign == "Autumn"   ? 7
                                                          : campaign == "Spring" ? 5
                                                                                 : 0)
                << campaign;
            if (campaign != "Spring")
                Saves().LoadSaveFile(AutosaveOf("Spring"));
            EXPECT_EQ(LocalPlayerSettings::GetInt(place), 5) << campaign;
            EXPECT_EQ(Saves().ActiveSaveFile()->saveData.notes, notes) << campaign;
        });
    }
}

TEST_F(SavesTest, AMissingFolderIsTold) {
    Device::SetDataFolder("/proc/nowhere");
    Saves().Autosave();
    Wait(1.0);
    EXPECT_EQ(Told().size(), 1u);
    Device::SetDataFolder(folder.Path());
}

TEST_F(SavesTest, AKilledProcessLosesNoSave) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    // Those made by hand, as far as they were reported done.
    int& kept = *static_cast<int*>(
        mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    for (int round = 0; round < 300; ++round) {
        const pid_t process = fork();
        if (process == 0) {
            for (int i = 0;; ++i) {
                DialogueState::WriteVariable("Game.Motto", std::string(20'000, 'a' + i % 26));
                if (i % 4 == 0)
                    Saves().ManualSave("Mine", [&kept] { ++kept; });
                else
                    Saves().Autosave();
                Step(2);
            }
        }
        // However slow the machine is, some get as far as a save made by hand.
        for (int waited = 0, before = kept; round % 20 == 0 && kept == before && waited < 10'000; ++waited)
            usleep(1'000);
        usleep(static_cast<useconds_t>(500 + round * 37));
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
        ListAgain();
        const std::vector<std::string> saves = ListedCampaigns();
        const auto count = [&saves](SaveFileType type) {
            return std::ranges::count(saves, "Spring " + std::to_string(static_cast<int>(type)));
        };
        const auto autosaves = count(SaveFileType::Autosave);
        const auto manualSaves = count(SaveFileType::ManualSave);
        ASSERT_EQ(autosaves, 1) << round;
        ASSERT_GE(manualSaves, kept) << round;
        ASSERT_EQ(autosaves + manualSaves, std::ssize(saves)) << round;
        ASSERT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Spring") << round;
        ASSERT_EQ(record->Errors(), std::vector<std::string>()) << round;
    }
    EXPECT_GT(kept, 0);
    munmap(&kept, sizeof(int));
}

// Of a save that was stopped half-way, a look at another campaign took all along. Or it lay beside the one
// that it was to replace, and nobody went on from it.
TEST_F(SavesTest, WhatWasPlayedLastStaysWheneverThePlugIsPulled) {
    Saves().CreateNewCampaign("Autumn");
    StartInKastmoor();
    Saves().Autosave();
    Wait(2.0);
    const auto hasDecided = [] {
        return Saves().ActiveSaveFile()->saveData.variables.find("[\"Game.Gold\"]=1,") != std::string::npos;
    };
    const std::vector<std::string> saves = ListedCampaigns();
    PullThePlugBeforeEachWrite(
        [this] {
            DialogueState::WriteVariable("Game.Gold", 1);
            Saves().ActiveSaveFile()->saveData.notes = "Ask Orl."; // still being typed
            Saves().Autosave();
            Step(2);
        },
        [&] {
            const bool isKept = hasDecided();
            EXPECT_EQ(Saves().ActiveSaveFile()->saveData.notes, isKept ? "Ask Orl." : "");
            EXPECT_EQ(ListedCampaigns(), saves);
            Saves().LoadSaveFile(AutosaveOf("Autumn"));
            Saves().LoadSaveFile(AutosaveOf("Spring"));
            EXPECT_EQ(hasDecided(), isKept);
        });
    EXPECT_TRUE(hasDecided());
}

// The turn's save still fitted, and the active one didn't any more: the next day began before that turn, also
// where the plug was pulled during the next save. Or there was room again, and the mode chosen then was lost.
TEST_F(SavesTest, ANearlyFullDiskKeepsTheLastTurn) {
    StartInKastmoor();
    const auto endTurn = [this, active = Saves().ActiveSaveFile()->path] {
        std::filesystem::rename(active, active + " before");
        std::filesystem::create_directory(active); // nothing can be written there
        DialogueState::WriteVariable("Game.Gold", 77);
        Saves().TurnSave();
        Wait(1.0);
        std::filesystem::remove(active);
        std::filesystem::rename(active + " before", active);
    };
    RunApart([&] {
        endTurn();
        const FileSizeLimit fullDisk(20'000);
        DialogueState::WriteVariable("Game.Motto", std::string(20'000, 'a'));
        Saves().Autosave();
        Wait(1.0);
        PulledPlug::After(1); // that the next one has begun
        Saves().Autosave();
        Wait(1.0);
    });
    ListAgain();
    EXPECT_NE(Saves().ActiveSaveFile()->saveData.variables.find("[\"Game.Gold\"]=77"), std::string::npos);
    RunApart([&] {
        endTurn();
        Saves().ActiveSaveFile()->saveData.isOrriskModeOn = false;
        Saves().SaveActive();
    });
    ListAgain();
    EXPECT_FALSE(Saves().ActiveSaveFile()->saveData.isOrriskModeOn);
}

// The player went back to a save and has deleted it since: the evening that he came from is still the newest.
TEST_F(SavesTest, WhatWasLoadedAndDeletedDoesNotReturn) {
    StartInKastmoor();
    Saves().TurnSave();
    Wait(2.0);
    DialogueState::WriteVariable("Game.Gold", 1);
    Saves().Autosave();
    Wait(2.0);
    const auto turn = std::ranges::find(Saves().AllSaveFiles(), SaveFileType::TurnSave,
                                        [](const auto& save) { return save->saveData.saveFileType; });
    ASSERT_NE(turn, Saves().AllSaveFiles().end());
    const Ref<SaveFile> loaded = *turn;
    Saves().LoadSaveFile(loaded);
    loaded->Delete();
    const std::vector<std::string> left = SaveFileNames();
    ListAgain();
    EXPECT_EQ(SaveFileNames(), left);
}

// Whoever is stopped on the way finds the story before its end, or over and with its final save.
TEST_F(SavesTest, TheEndOfAStoryIsKeptWheneverThePlugIsPulled) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Enter("Kastmoor");
    Saves().Autosave();
    Step(2);
    bool isOver = false;
    PullThePlugBeforeEachWrite(
        [this] {
            DialogueState::WriteVariable("Game.Motto", "The end");
            Saves().FinalSave();
            Step(2);
        },
        [&] {
            const SaveData& active = Saves().ActiveSaveFile()->saveData;
            isOver = active.variables.find("The end") != std::string::npos;
            EXPECT_EQ(active.sceneBuildIndex, isOver ? 0 : 1);
            EXPECT_TRUE(!isOver || ListedCampaigns().back() == "Spring 4") << "the final save";
        });
    EXPECT_TRUE(isOver);
}

TEST_F(SavesTest, OnlyTheDeletedCampaignGoesWheneverThePlugIsPulled) {
    Saves().CreateNewCampaign("Autumn");
    Wait(1.0);
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Enter("Kastmoor");
    Saves().TurnSave();
    Step(2);
    Saves().ManualSave("Mine");
    Step(2);
    PullThePlugBeforeEachWrite(
        [] {
            for (const Ref<SaveFile>& save : std::vector(Saves().AllSaveFiles()))
                if (save != Saves().ActiveSaveFile() && save->saveData.campaignName == "Spring")
                    save->Delete();
            CampaignLoader::SettleActiveSave();
        },
        [this] {
            const std::vector<std::string> left = ListedCampaigns();
            ASSERT_FALSE(left.empty());
            EXPECT_EQ(left.front(), "Autumn 0");
            EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, left.size() > 1 ? "Spring" : "Autumn");
        });
    EXPECT_EQ(ListedCampaigns(), std::vector<std::string>{"Autumn 0"});
}

// A turn that has begun, or a save by hand, may be newer than the autosave.
TEST_F(SavesTest, AfterADeletionTheNewestSaveGoesOn) {
    const auto add = [this](SaveFileType type, const std::string& time, int turnNo) {
        SaveData save = Record(type, "Spring", turnNo);
        save.sceneBuildIndex = 1;
        save.lastModified = "05-03-2024_" + time;
        Write("ManualSave_05-03-2024_" + time + ".json", save);
    };
    const auto goOn = [this] {
        Saves().ActiveSaveFile()->Delete();
        ListAgain();
        return Saves().ActiveSaveFile()->saveData;
    };
    add(SaveFileType::Autosave, "14-00-00", 3);
    add(SaveFileType::TurnSave, "15-00-00", 4);
    EXPECT_EQ(goOn().turnNo, 4);
    EXPECT_EQ(goOn().sceneBuildIndex, 1);
    add(SaveFileType::FinalSave, "16-00-00", 5);
    EXPECT_EQ(goOn().turnNo, 5);
    EXPECT_EQ(goOn().sceneBuildIndex, 0) << "the story is over, and its epilogue was read";
}

// A rule that has run since the last save never runs again, so what it did must come back with it.
TEST_F(SavesTest, TheCheckpointBringsTheStoryBack) {
    EXPECT_FALSE(Saves().HasCheckpoint());
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Enter("Kastmoor");
    Saves().TurnSave();
    Step(2);
    DialogueState::WriteVariable("Game.Gold", 12);
    Saves().AddEntityUpdate("Rule", "IsDone", "True");
    Saves().CreateCheckpoint();
    EXPECT_TRUE(Saves().HasCheckpoint());

    DialogueState::WriteVariable("Game.Gold", 1);
    Saves().AddEntityUpdate("Roofs", "IsDone", "True");
    Flow().SetCurrentTurnNo(2);
    Saves().TurnSave();
    Step(2);
    Saves().ActiveSaveFile()->saveData.notes = "Never again";
    Saves().LoadLastCheckpoint();
    const SaveData& active = Saves().ActiveSaveFile()->saveData;
    EXPECT_EQ(DialogueState::ReadVariable("Game.Gold").AsInt(), 12);
    ASSERT_EQ(active.entityUpdates.size(), 1u);
    EXPECT_EQ(active.entityUpdates.front().nameInDatabase, "Rule");
    EXPECT_EQ(active.turnNo, 1);
    EXPECT_EQ(active.saveFileName, "Turn 1");
    EXPECT_EQ(active.notes, "Never again");
    Saves().ClearCheckpoint();
    EXPECT_FALSE(Saves().HasCheckpoint());
}

// It stood in the active save alone, so a look at another campaign brought the decision back.
TEST_F(SavesTest, WhatWasTakenBackStaysSoWheneverThePlugIsPulled) {
    Saves().CreateNewCampaign("Autumn");
    StartInKastmoor();
    Saves().CreateCheckpoint();
    DialogueState::WriteVariable("Game.Gold", 1);
    Saves().Autosave();
    Wait(1.0);
    const auto hasDecided = [] {
        return Saves().ActiveSaveFile()->saveData.variables.find("[\"Game.Gold\"]=1,") != std::string::npos;
    };
    ASSERT_TRUE(hasDecided());
    PullThePlugBeforeEachWrite([] { Saves().LoadLastCheckpoint(); },
                               [&] {
                                   if (hasDecided())
                                       return;
                                   Saves().LoadSaveFile(AutosaveOf("Autumn"));
                                   Saves().LoadSaveFile(AutosaveOf("Spring"));
                                   EXPECT_FALSE(hasDecided());
                               });
    EXPECT_FALSE(hasDecided());
}

TEST_F(SavesTest, AChangedFieldIsKeptOnceInTheOrderOfItsLastChange) {
    Saves().AddEntityUpdate("Roofs", "IsDone", "True");
    Saves().AddEntityUpdate("Audit", "IsDone", "True");
    Saves().AddEntityUpdate("Roofs", "IsDone", "empty");
    auto& updates = Saves().ActiveSaveFile()->saveData.entityUpdates;
    ASSERT_EQ(updates.size(), 2u);
    EXPECT_EQ(updates[1].nameInDatabase, "Roofs");
    Saves().ActiveSaveFile()->ApplyArticyData();
    EXPECT_EQ(updates[1].fieldValue, "");
    EXPECT_EQ(DialogueState::ReadField("Roofs", "IsDone").AsText(), "");
}

// Between two parts of the story nothing else is saved. When summer ends, the last save is of a later hour.
TEST_F(SavesTest, WhatWasLookedAtStaysSo) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    clock->Travel(-std::chrono::hours(1));
    Enter("Kastmoor");
    const auto look = [](const char* name, bool isNew) {
        ArticyDataManager::Find<CollectionItemData>(name)->SetIsNotificationActive(isNew);
    };
    look("Cup", false);
    ArticyDataManager::Find<CityTokenData>("Capital")->SetHasNewStatusEffect(false);
    Saves().AddEntityUpdate("Rule", "IsDone", "True"); // what it did isn't saved yet
    Step(3);
    const Ref<RunningPart> part = MakeShared<RunningPart>();
    Flow().OnStoryFragmentStart(part);
    look("Bucket", true); // and is found anew when the part is played again
    Step(3);
    ListAgain();
    const std::vector<EntityUpdate>& updates = Saves().ActiveSaveFile()->saveData.entityUpdates;
    ASSERT_EQ(updates.size(), 2u);
    EXPECT_EQ(updates.front().nameInDatabase, "Cup");
    EXPECT_EQ(updates.back().nameInDatabase, "Capital");
}

// A player's clock goes on while the game writes.
struct BusyClock : ManualClock {
    UtcTime Utc() override {
        Advance(1.0);
        return ManualClock::Utc();
    }
};

// Chosen in the menu and written there: the next scene reads the active save again.
TEST_F(SavesTest, TheModeChosenInTheMenuReachesTheStory) {
    Time::SetClock(std::unique_ptr<Clock>(clock = new BusyClock));
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Saves().ActiveSaveFile()->saveData.isOrriskModeOn = false;
    Saves().ActiveSaveFile()->Save();
    Enter("Kastmoor");
    EXPECT_FALSE(Saves().ActiveSaveFile()->saveData.isOrriskModeOn);
    Saves().Autosave();
    Step(2);
    EXPECT_FALSE(Saves().AllSaveFiles().back()->saveData.isOrriskModeOn);
}

// Something goes on until the scene's last frame.
static Task<> EarnAndSave(Ref<GameFlowManager> flow) {
    while (flow) {
        DialogueState::WriteVariable("Game.Gold", 99);
        PersistenceManager::Instance()->Autosave();
        co_await Milliseconds{1}; // the next frame
    }
}

// The menu that comes next must not write its own place into that autosave.
TEST_F(SavesTest, AStoryThatIsLeftWhileItIsSavedGoesOnThere) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Enter("Kastmoor");
    Saves().Autosave();
    Step(2);
    const int scene = Saves().ActiveSaveFile()->saveData.sceneBuildIndex;
    EarnAndSave(&Flow());
    Enter("Main Menu");
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.sceneBuildIndex, scene);
}

// A war may still be ending when the player loads another campaign.
TEST_F(SavesTest, WhatTheSceneBeforeStillEndsStaysOutOfALoadedSave) {
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Enter("Kastmoor");
    Saves().ManualSave("Rich enough");
    Step(2);
    const Ref<SaveFile> save = Saves().AllSaveFiles().back();
    EarnAndSave(&Flow());
    Enter("Kastmoor", [save] { Saves().LoadSaveFile(save); });
    EXPECT_EQ(DialogueState::ReadVariable("Game.Gold").AsInt(), 10);
}
