#include "narrative/checks/StoryReview.h"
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
            const std::string text = mistake.Text();
            told += text.substr(text.rfind('/') + 1) + '\n';
        }
        return told;
    }
};

// The story that the game brings: what its writers get wrong is found here, not by a player.
TEST_F(StoryTest, TheGamesStoryHasNoMistakes) {
    EXPECT_EQ(Told(StoryReview::OfFolder(VELMARCH_SOURCE_DIR "/assets/story")), "");
}
