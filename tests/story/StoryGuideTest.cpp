#include "checks/StoryReview.h"
#include "core/settings/BuildConfiguration.h"
#include "online/cloud/UserDataObject.h"
#include "platform/assets/AssetFiles.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFixture.h"
#include "support/TemporaryFolder.h"
#include "support/VexlaEvening.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MenuFixture.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/story/PrologueEpiloguePanel.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <span>

namespace {

// The game with the files that docs/story.md has its readers write.
class GuideFiles {
protected:
    GuideFiles() {
        const std::string source = VELMARCH_SOURCE_DIR;
        for (const char* copied : {"story", "war", "labels", "loadable", "settings", "scenes"})
            std::filesystem::copy(source + "/assets/" + copied, assets / copied,
                                  std::filesystem::copy_options::recursive);
        std::string guide;
        Files::Read(source + "/docs/story.md", guide);
        const std::string fence = "```xml\n";
        for (std::size_t start = guide.find(fence); start != std::string::npos;
             start = guide.find(fence, start + 1)) {
            const std::size_t begin = start + fence.size();
            Write(guide.substr(begin, guide.find("```", begin) - begin));
        }
        AssetFiles::SetRoots({assets.Path(), source + "/assets", source + "/build/art"});
        std::string scenes;
        Files::Read(assets / "settings/Build Configuration.xml", scenes);
        BuildConfiguration::Instance()->sceneConfigurations =
            BuildConfiguration::FromFile(std::as_bytes(std::span(scenes)), "scenes")->sceneConfigurations;
    }
    ~GuideFiles() {
        DialogueState::Reset();
        BuildConfiguration::Instance()->sceneConfigurations = scenesBefore;
        AssetFiles::SetRoots({});
    }

    const TemporaryFolder assets;

private:
    const std::vector<BuildConfiguration::SceneConfiguration> scenesBefore =
        BuildConfiguration::Instance()->sceneConfigurations;

    // Into the file that its first line names, or into one that is there, "below the scene "Vexla"".
    void Write(const std::string& block) const {
        const std::string first = block.substr(0, block.find('\n'));
        const std::size_t folder = first.find("assets/");
        if (!first.starts_with("<!--") || folder == std::string::npos)
            return;
        const std::string file = first.substr(folder + 7, first.find(".xml") + 4 - folder - 7);
        if (!first.starts_with("<!-- into")) {
            Files::Replace(assets / file, block);
            return;
        }
        std::string text;
        Files::Read(assets / file, text);
        const std::size_t quote = first.find('"');
        const std::size_t above = text.find(first.substr(quote, first.rfind('"') + 1 - quote));
        ASSERT_NE(above, std::string::npos) << first;
        Files::Replace(assets / file,
                       text.insert(text.find('\n', above) + 1, block.substr(first.size() + 1)));
    }
};

class StoryGuideTest : protected GuideFiles, public SceneFixture {
protected:
    // Its number and its archetypes are right after the game's two stories only.
    void SetUp() override {
        if (BuildConfiguration::Instance()->sceneConfigurations.back().sceneName != "Ford")
            GTEST_SKIP() << "the game has another story, whose place the guide's would take";
    }
    std::string Told() const {
        std::string told;
        for (const StoryMistake& mistake : StoryReview::OfFolder(assets / "story").mistakes)
            told += mistake.Text() + '\n';
        return told;
    }
};
class StoryGuideGameTest : protected GuideFiles, public MenuFixture {};

} // namespace

TEST_F(StoryGuideGameTest, ItsStoryIsPlayedFromItsPrologueToItsEnd) {
    BeginCampaign("Stenna");
    game.Expect("Toma Vashk"); // of the first story
    game.Click("StoryPack_Ford");
    game.Click("Start Story");
    game.Click("Yes");
    for (int skipped = 0; skipped < 2; ++skipped) {
        game.Click("Cards/Card/Choose");
        game.Click("Yes");
    }
    game.Say("Good morning.");
    // There is no paper for years that the story doesn't have.
    EXPECT_FALSE(
        Panels::Instance()->PrologueEpiloguePanel()->Object().Find("Left Edge/Timeline/Years")->IsActive());
    game.Expect("Region");
    game.Wait(2.0);
    game.Click("Stenna");
    game.Click("Water");
    game.Say("Who?");
    game.Listen();
    game.Click("Stenna");
    game.Click("The pump");
    game.Click("Mend it.");
    game.Click("Stenna");
    game.Click("The toll");
    game.Click("Sign");
    game.Click("Stenna");
    game.Click("The shed");
    game.ListenFor("Next Page");
    game.Click("Next Page");
    game.Click("The eleven men");
    game.Click("Decide");
    game.Click("Yes");
    game.Listen(); // to what is left over
    game.Expect("A bucket");
    game.Click("Journal");
    game.Expect("They asked for jam.");
    game.Click("Journal/Header/Close");
    game.Click("End Turn");

    game.Click("Ford_Drawer");
    game.Click("Queue on the left");
    game.Click("Sign/Text");
    game.Click("Yes");
    game.Click("Ford_Drawer");
    game.Click("Stenna");
    game.Click("The ford");
    game.Click("Infantry");
    game.Hold("Tile_Stenna Fields", 0.6);
    game.Hold("Tile_West Cliffs", 0.6);
    game.Click("Start");
    game.Click("Yes");
    game.Expect("Your Turn");
    for (int turn = 0; turn < 8; ++turn) {
        FightToward(game, "Ford");
        EndWarTurn(game);
    }
    game.Click("End Phase");
    game.Expect("The ford, taken");
    game.Click("File it");
    game.Click("Stenna");
    game.Click("Supper");
    game.Listen();
    game.Expect("11 dalers");
    game.Say("Good night.");
    game.Click("Next");
    game.Expect("Stenna has water");
    EXPECT_TRUE(UserDataObject::PublicUser().IsAchievementUnlocked("FordBucket"));
    EXPECT_EQ(SaveWords::Place(Campaign()), "Stenna");

    game.Click("End");
    game.Click("Yes");
    game.Click("Main Menu");
    game.Expect("Choose a story");
    game.Click("Header/Back");
    BeginCampaign("Again");
    game.Click("StoryPack_Ford");
    game.Click("Orrisk Mode"); // which may be left by now
    EXPECT_FALSE(Campaign().isOrriskModeOn);
}

TEST_F(StoryGuideTest, ItsStoryHasNoMistakes) {
    EXPECT_EQ(Told(), "");
}

TEST_F(StoryGuideTest, AWarWithoutItsPanelsIsTold) {
    const std::string file = assets / "scenes/Ford.xml";
    std::string scene;
    Files::Read(file, scene);
    const std::string panels = R"(<Include file="panels/War Panels.xml"/>)";
    Files::Replace(file, scene.erase(scene.find(panels), panels.size()));
    EXPECT_THAT(Told(), testing::HasSubstr("nobody can play this: the story's scene needs " + panels));
}

// The player stood before a "Start" that stayed grey, or led both sides. A town holds the border, too.
TEST_F(StoryGuideTest, AWarThatCantBeFoughtIsTold) {
    const std::string file = assets / "war/Ford.xml";
    std::string war;
    Files::Read(file, war);
    const std::string border = R"(isInitialDeploymentTile="true" isBorderTile)";
    war.replace(war.find(border), border.size(), "isBorderTile");
    const std::string town = R"(tileName="Stenna" isInitialDeploymentTile)";
    war.replace(war.find(town), town.size(), R"(tileName="Stenna" isBorderTile)");
    const std::string enemy = R"( allegiance="Enemy")";
    Files::Replace(file, war.erase(war.find(enemy), enemy.size()));
    const std::string told = Told();
    EXPECT_NE(told.find(R"(this can't begin: "Stenna Fields" lies at the border)"), std::string::npos);
    EXPECT_EQ(told.find(R"("Stenna" lies)"), std::string::npos);
    EXPECT_NE(told.find(R"(the enemy's unit on "Ford" is the player's)"), std::string::npos);
}
