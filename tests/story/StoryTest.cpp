#include "checks/StoryReview.h"
#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFixture.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

// What writers of stories are told.
class StoryTest : public SceneFixture {
protected:
    StoryTest() { AssetFiles::SetRoots({VELMARCH_SOURCE_DIR "/assets", VELMARCH_SOURCE_DIR "/build/art"}); }
    void TearDown() override {
        SceneFixture::TearDown();
        AssetFiles::SetRoots({});
        DialogueState::Reset();
    }

    static std::string Told(const StoryReview& review) {
        std::string told;
        for (const StoryMistake& mistake : review.mistakes) {
            const std::string file = std::filesystem::path(mistake.path).filename();
            told += file + mistake.Text().substr(mistake.path.size()) + '\n';
        }
        return told;
    }
};

// The story that the game brings: what its writers get wrong is found here, not by a player.
TEST_F(StoryTest, TheGamesStoryHasNoMistakes) {
    EXPECT_EQ(Told(StoryReview::OfFolder(VELMARCH_SOURCE_DIR "/assets/story")), "");
}

// One that opens its parts by every means.
TEST_F(StoryTest, AStoryWithoutMistakesIsToldOfNone) {
    EXPECT_EQ(Told(StoryReview::OfFolder(VELMARCH_SOURCE_DIR "/tests/core/flow/killed/winter")), "");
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
