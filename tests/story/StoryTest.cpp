#include "checks/StoryReview.h"
#include "platform/assets/AssetFiles.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFixture.h"
#include "support/TemporaryFolder.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

// What writers of stories are told.
class StoryTest : public SceneFixture {
protected:
    // In a scene with the harbour and the fort of the tests' stories.
    StoryTest() {
        const std::string source = VELMARCH_SOURCE_DIR;
        AssetFiles::SetRoots({source + "/tests/flow/killed", source + "/assets", source + "/build/art"});
    }
    void TearDown() override {
        SceneFixture::TearDown();
        AssetFiles::SetRoots({});
        DialogueState::Reset();
    }

    static std::string Told(const StoryReview& review) {
        std::string told;
        for (const StoryMistake& mistake : review.mistakes) {
            const std::string folder = std::filesystem::path(mistake.path).parent_path().string() + '/';
            std::string text = mistake.Text() + '\n';
            for (std::size_t at = 0; (at = text.find(folder, at)) != std::string::npos;)
                text.erase(at, folder.size());
            told += text;
        }
        return told;
    }
};

// The story that the game brings: what its writers get wrong is found here, not by a player.
TEST_F(StoryTest, TheGamesStoryHasNoMistakes) {
    AssetFiles::SetRoots({VELMARCH_SOURCE_DIR "/assets", VELMARCH_SOURCE_DIR "/build/art"});
    EXPECT_EQ(Told(StoryReview::OfFolder(VELMARCH_SOURCE_DIR "/assets/story")), "");
}

// One that opens its parts by every means.
TEST_F(StoryTest, AStoryWithoutMistakesIsToldOfNone) {
    EXPECT_EQ(Told(StoryReview::OfFolder(VELMARCH_SOURCE_DIR "/tests/flow/killed/winter")), "");
}

// Each of these stories ends with a comment that holds its answers.
TEST_F(StoryTest, EveryMistakeIsToldWhereItStands) {
    int count = 0;
    for (const auto& entry :
         std::filesystem::directory_iterator(VELMARCH_SOURCE_DIR "/tests/story/mistakes")) {
        std::ifstream file(entry.path());
        const std::string text((std::istreambuf_iterator<char>(file)), std::istreambuf_iterator<char>());
        const std::size_t start = text.rfind("<!--\n") + 5;
        const std::string expected = text.substr(start, text.rfind("-->") - start);
        EXPECT_EQ(Told(StoryReview::OfFiles({entry.path().generic_string()})), expected) << entry.path();
        ++count;
    }
    EXPECT_GT(count, 0);
}

// What lies beside the story's folder and speaks of it, such as operations of the war.
TEST_F(StoryTest, FilesBesideTheStoryAreCheckedWithIt) {
    const TemporaryFolder copy;
    for (const char* folder : {"story", "war", "labels", "loadable", "map"})
        std::filesystem::copy(std::string(VELMARCH_SOURCE_DIR "/assets/") + folder,
                              copy.Path() + '/' + folder, std::filesystem::copy_options::recursive);
    const struct {
        const char* file;
        const char* right;
        const char* wrong;
    } mistakes[] = {
        {"war/Merrowick.xml", "BaseGameDeeds.IsArmyPaid", "BaseGameDeeds.IsArmyPayed"},
        {"war/Merrowick.xml", "SetTileFortLevel(\"Battery\"", "SetTileFortLevel(\"Batery\""},
        {"war/Merrowick.xml", "\"Vexla_Event_Quay\"", "\"Vexla_Event_Key\""},
        {"war/Merrowick.xml", "Stenna, Stenna Fields, Mill Hill", "Stenna, Stenna Field, Mill Hill"},
        {"war/Merrowick.xml", "East Narrows, Merrow Bay", "Merrow Bay"},
        {"war/Merrowick.xml", "<item startingTileName=\"Ford\" ", "<item "},
        {"war/Exercise.xml", "isAntiAirTile", "isAntiAir"},
        {"map/Shore.xml", "drawing=\"Shore\"", "drawing=\"Shoer\""},
        {"map/Shore Tokens.xml", "Vexla_City_Marrin", "Vexla_City_Marin"},
        {"labels/achievements/AugustWages.xml", "Id=\"August", "Id=\"July"},
        {"labels/achievements/FreshInk.xml", "/press.png", "/pres.png"},
        {"labels/war/Quay.xml", "tileName=\"Merrowick\"", "tileName=\"Merowick\""},
        {"loadable/War/Unit Types/Army_Tanks.asset", "VexlaDLCArmy.TanksDead", "VexlaDLCArmy.TankDead"},
        {"loadable/War/Unit Types/City_Stenna.asset", "</UnitType>", "</Unit>"},
    };
    for (const auto& [file, right, wrong] : mistakes) {
        const std::string path = copy.Path() + '/' + file;
        std::string text;
        Files::Read(path, text);
        const std::size_t place = text.find(right);
        ASSERT_NE(place, std::string::npos) << right;
        Files::Replace(path, text.replace(place, std::strlen(right), wrong));
    }
    EXPECT_EQ(Told(StoryReview::OfFolder(copy.Path() + "/story")),
              R"(AugustWages.xml:1:1: this needs the file's name: achievementId="AugustWages"
FreshInk.xml:1:1: there is no file "loadable/Icons/pres.png"
Quay.xml:1:63: there is no tile "Merowick"; did you mean "Merrowick"?
Army_Tanks.asset:3:139: there is no variable "VexlaDLCArmy.TankDead"; did you mean "VexlaDLCArmy.TanksDead"?
City_Stenna.asset:4:1: </Unit> closes nothing; <UnitType> of line 1 is still open
Shore Tokens.xml:4:67: there is no <CityToken>, <CountryToken> or <EventToken> named "Vexla_City_Marin"; did you mean "Vexla_City_Marrin"?
Shore.xml:3:57: there is no Maps/Shoer.png; did you mean "Shore"?
Exercise.xml:11:9: "item" has no field "isAntiAir"
Merrowick.xml:5:30: there is no tile "Stenna Field"; did you mean "Stenna Fields"?
Merrowick.xml:37:25: "East Narrows" isn't among the includedTileNames; did you mean "West Narrows"?
Merrowick.xml:44:22: there is no variable "BaseGameDeeds.IsArmyPayed"; did you mean "BaseGameDeeds.IsArmyPaid"?
Merrowick.xml:69:25: this needs a startingTileName beside it
Merrowick.xml:102:96: there is no <Conversation> or <Decision> named "Vexla_Event_Key"; did you mean "Vexla_Event_Quay"?
Merrowick.xml:117:119: there is no tile "Batery"; did you mean "Battery"?
)");
}
