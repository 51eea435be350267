#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "saves/SaveJson.h"
#include "startup/GameFixture.h"
#include "support/FileSizeLimit.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <filesystem>
#include <limits>
#include <map>
#include <random>

namespace {

namespace fs = std::filesystem;

// A player whose files have met with something.
class DamagedSavesTest : public GameFixture {
protected:
    static constexpr const char* saveName = "ManualSave_01-01-2024_00-00-00.json";

    void SetUp() override {
        Start();
        BeginCampaign("Spring");
    }
    void BeginCampaign(const std::string& name) {
        Saves().CreateNewCampaign(name);
        Wait(1.0);
    }
    // As after a scene load.
    void ListAgain() { Saves().InitializeSaveFiles(); }

    std::string Read(const std::string& name) const {
        std::string content;
        Files::Read(folder / name, content);
        return content;
    }
    static std::string ActiveCampaign() { return Saves().ActiveSaveFile()->saveData.campaignName; }
    static Ref<SaveFile> FindSave(SaveFileType type, const std::string& campaign) {
        for (const Ref<SaveFile>& save : Saves().AllSaveFiles())
            if (save->saveData.saveFileType == type && save->saveData.campaignName == campaign)
                return save;
        return nullptr;
    }

    // Of two campaigns, of which "Spring" is being played.
    void MakeManySaves() {
        BeginCampaign("Autumn");
        for (const SaveFileType type :
             {SaveFileType::TurnSave, SaveFileType::ManualSave, SaveFileType::FinalSave})
            for (const char* campaign : {"Autumn", "Spring"}) {
                Saves().LoadSaveFile(FindSave(SaveFileType::Autosave, campaign));
                Saves().ActiveSaveFile()->CopyTo(type);
                clock->Advance(60.0);
            }
        Saves().LoadSaveFile(Saves().ActiveSaveFile()); // and is played on
    }
    std::map<std::string, std::string> Contents() const {
        std::map<std::string, std::string> contents;
        for (const std::string& name : SaveFileNames())
            contents[name] = Read(name);
        return contents;
    }
    // Says what it did.
    std::string Damage(const std::string& name, std::mt19937& random) const {
        std::string content = Read(name);
        const std::size_t place = random() % content.size();
        switch (random() % 6) {
        case 0:
            Files::Replace(folder / name, content.substr(0, place));
            return name + " is cut at " + std::to_string(place);
        case 1:
            content[place] = static_cast<char>(content[place] ^ (1 << random() % 8));
            Files::Replace(folder / name, content);
            return name + " has another bit at " + std::to_string(place);
        case 2:
            Files::Replace(folder / name, "");
            return name + " is empty";
        case 3: {
            auto record = nlohmann::ordered_json::parse(content);
            auto member = std::next(record.begin(), static_cast<long>(random() % record.size()));
            *member = member->is_string() ? nlohmann::ordered_json(7) : nlohmann::ordered_json("seven");
            Files::Replace(folder / name, record.dump());
            return name + " has another type for " + member.key();
        }
        case 4:
            fs::remove(folder / name);
            fs::create_symlink(folder / name, folder / name);
            return name + " leads nowhere";
        default:
            fs::rename(folder / name, folder / ("Copy of " + name));
            return name + " is a copy";
        }
    }
};

} // namespace

// `{}` once was the newest active save: the real one was deleted for it.
TEST_F(DamagedSavesTest, OtherFilesInTheFolderAreNoSaves) {
    const std::pair<const char*, const char*> others[] = {
        {"empty.json", "{}"},
        {"list.json", "[1, 2]"},
        {"broken.json", "{ \"turnNo\": "},
        {"Autosave notes.json", "not even that"},
        {"Autosave_01-01-2024_00-00-00.bin", "another form"},
        {"Autosave_01-01-2024_00-00-00.JSON", "no extension"},
        {"package.json", R"({"version": "1", "notes": ""})"}};
    for (const auto& [name, content] : others)
        Files::Replace(folder / name, content);
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "Spring");
    for (const auto& [name, content] : others)
        EXPECT_EQ(Read(name), content) << name;
    EXPECT_EQ(Told(), std::vector<std::string>());
}

TEST_F(DamagedSavesTest, ADamagedSaveIsPutAsideAndNamed) {
    const std::string whole = SaveJson::Write(Saves().ActiveSaveFile()->saveData, SaveJson::Layout::Compact);
    const auto changed = [&whole](const std::string& found, const std::string& replacement) {
        std::string text = whole;
        return text.replace(text.find(found), found.size(), replacement);
    };
    const std::string damages[] = {
        "",
        "{}",
        "[]",
        whole.substr(0, whole.size() / 2),
        changed("\"Spring\"", "7"),
        changed("\"saveFileType\":5", "\"saveFileType\":1"),
        changed("\"saveFileType\":5", "\"saveFileType\":\"5\""),
        changed("Variable={", "Variable={{"),
        changed("\"variables\":", "\"variable\":"),
        changed("\"saveFileType\":5", "\"saveFileType\":" + std::string(100'000, '[')),
        changed("\"saveFileType\":5",
                "\"saveFileType\":" + std::string(100'000, '[') + std::string(100'000, ']'))};
    for (const std::string& damage : damages) {
        Files::Replace(folder / saveName, damage);
        ListAgain();
        EXPECT_FALSE(fs::exists(folder / saveName)) << damage;
        EXPECT_EQ(Read(std::string("damaged/") + saveName), damage);
        fs::remove_all(folder / "damaged");
        const auto prompt = Panels::Instance()->ConfirmationPanel()->CurrentPanelData();
        EXPECT_TRUE(prompt && prompt->subtitleData.find(saveName) != std::string::npos) << damage;
        EXPECT_EQ(Told().size(), 1u);
        EXPECT_EQ(ActiveCampaign(), "Spring");
    }
}

// One bad character among the variables once locked the campaign, with an intact autosave beside it.
TEST_F(DamagedSavesTest, TheNewestOfACampaignTakesThePlaceOfItsDamagedActiveSave) {
    BeginCampaign("Autumn");
    Saves().LoadSaveFile(FindSave(SaveFileType::Autosave, "Spring"));
    SaveData damaged = Saves().ActiveSaveFile()->saveData;
    damaged.variables.insert(10, "?");
    Files::Replace(Saves().ActiveSaveFile()->path, SaveJson::Write(damaged, SaveJson::Layout::Indented));
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "Spring");
    Enter("Kastmoor");
    EXPECT_EQ(Scenes::CurrentName(), "Kastmoor");
    EXPECT_EQ(ActiveCampaign(), "Spring");
}

// A looping link ended the listing: the game began anew, and the next start deleted the real save.
TEST_F(DamagedSavesTest, SavesOutOfReachForOneStartAreStillThereAtTheNext) {
    const std::vector<std::string> names = SaveFileNames();
    fs::create_directories(folder / "away");
    for (const std::string& name : names) {
        fs::rename(folder / name, folder / ("away/" + name));
        fs::create_symlink(folder / name, folder / name);
    }
    clock->Advance(60.0);
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "");
    for (const std::string& name : names)
        fs::rename(folder / ("away/" + name), folder / name);
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "Spring");
    EXPECT_EQ(SaveFileNames(), names);
}

TEST_F(DamagedSavesTest, ALinkThatLeadsNowhereHidesNoOtherSave) {
    fs::create_symlink(folder / "A.json", folder / "A.json");
    fs::create_directories(folder / "Active_01-01-2024_00-00-00.json");
    fs::create_symlink("/proc/self/mem", folder / "Active_01-01-2024_00-00-01.json"); // opens, reading fails
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "Spring");
    EXPECT_TRUE(fs::exists(fs::symlink_status(folder / "Active_01-01-2024_00-00-01.json")));
}

// An active save whose campaign has no other save was deleted, though nobody had deleted the campaign.
TEST_F(DamagedSavesTest, TheLastSaveOfACampaignStays) {
    fs::remove(FindSave(SaveFileType::Autosave, "Spring")->path);
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "Spring");
}

TEST_F(DamagedSavesTest, ANewCampaignBeginsOnceItsFirstSaveIsWritten) {
    const std::vector<std::string> names = SaveFileNames();
    DialogueState::WriteVariable("Game.Gold", 77);
    EXPECT_TRUE(RunApart([&] {
        const FileSizeLimit fullDisk(500);
        bool hasBegun = false;
        try {
            Saves().CreateNewCampaign("Autumn", [&] { hasBegun = true; });
        } catch (const std::runtime_error&) {
        }
        Wait(1.0);
        EXPECT_FALSE(hasBegun);
        EXPECT_EQ(ActiveCampaign(), "Spring");
        EXPECT_FALSE(Saves().DoesCampaignNameAlreadyExist("Autumn"));
        EXPECT_EQ(DialogueState::ReadVariable("Game.Gold").AsInt(), 77);
    }));
    EXPECT_EQ(SaveFileNames(), names);
    ListAgain();
    EXPECT_EQ(ActiveCampaign(), "Spring");
}

// Every autumn, and on each journey west, autosaves were deleted as soon as they were written.
TEST_F(DamagedSavesTest, TheSaveJustMadeStaysWhateverTheClockSays) {
    clock->Travel(-std::chrono::hours(1));
    DialogueState::WriteVariable("Game.Gold", 77);
    Saves().Autosave();
    Wait(1.0);
    const Ref<SaveFile> autosave = FindSave(SaveFileType::Autosave, "Spring");
    ASSERT_TRUE(autosave);
    EXPECT_NE(Read(autosave->fileName).find("[\\\"Game.Gold\\\"]=77"), std::string::npos);
    EXPECT_EQ(SaveFileNames().size(), 2u);
}

// An infinite one was saved as "inf", which no load could read: the menu had no stories, the map no cities.
TEST_F(DamagedSavesTest, AFigureThatCantBeReadBackHarmsNothing) {
    Enter("Kastmoor");
    const auto city = [] { return ArticyDataManager::CityTokensData().at(0); };
    city()->SetGDP(std::numeric_limits<double>::infinity());
    city()->SetPopulation(5);
    Saves().AddEntityUpdate("Roofs", "IsDone", "True");
    Saves().AddEntityUpdate("Capital", "GDP", "inf"); // as earlier versions wrote it
    Saves().Autosave();
    Wait(1.0);
    Enter("Kastmoor");
    ASSERT_EQ(ArticyDataManager::CityTokensData().size(), 1u);
    EXPECT_EQ(city()->GDP(), 12);
    EXPECT_EQ(city()->Population(), 5);
    EXPECT_EQ(Flow().CurrentStepNo(), 2);
    const std::vector<std::string> errors = record->Errors();
    EXPECT_TRUE(std::any_of(errors.begin(), errors.end(), [](const std::string& error) {
        return error.find("should hold a number, but holds \"inf\"") != std::string::npos;
    }));
}

TEST_F(DamagedSavesTest, HalfWrittenFilesGoAtTheNextStart) {
    Files::Replace(folder / "tmp/Active_01-01-2024_00-00-00.json.123.4", "{");
    Quit();
    Start();
    EXPECT_FALSE(fs::exists(folder / "tmp/Active_01-01-2024_00-00-00.json.123.4"));
}

// Three hundred accidents, the same ones every time.
TEST_F(DamagedSavesTest, WhateverHappensToOneSaveTheOthersStay) {
    MakeManySaves();
    const std::map<std::string, std::string> saves = Contents();
    std::mt19937 random(1953);
    for (int accident = 0; accident < 300; ++accident) {
        const auto hit = std::next(saves.begin(), static_cast<long>(random() % saves.size()));
        SCOPED_TRACE(std::to_string(accident) + ": " + Damage(hit->first, random));
        ListAgain();
        Told();

        std::map<std::string, std::string> left = Contents();
        left[hit->first] = hit->second;
        for (const auto& [name, content] : saves)
            ASSERT_EQ(left[name], content) << name;
        const auto isThere = [](const fs::directory_entry& entry) {
            return entry.symlink_status().type() != fs::file_type::directory;
        };
        const fs::recursive_directory_iterator all(folder.Path());
        ASSERT_GE(std::count_if(begin(all), end(all), isThere), static_cast<long>(saves.size()));
        // Without a word from the active save, the campaign of the newest autosave goes on.
        const bool isActiveHit = hit->first.starts_with("Active");
        ASSERT_TRUE(ActiveCampaign() == "Spring" || (isActiveHit && ActiveCampaign() == "Autumn"));

        for (const std::string& name : SaveFileNames())
            fs::remove_all(folder / name);
        fs::remove_all(folder / "damaged");
        for (const auto& [name, content] : saves)
            Files::Replace(folder / name, content);
    }
}
