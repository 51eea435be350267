#include "narrative/StoryFixture.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/StoryPackData.h"
#include "support/ConsoleRecord.h"

// The story that the game brings: what its writers may get wrong is found here, not by a player.
class StoryContentTest : public StoryFixture {
protected:
    void SetUp() override {
        DialogueState::Reset();
        DialogueState::AddDatabase(std::make_shared<DialogueDatabase>(
            StoryReader::ReadFolder(VELMARCH_SOURCE_DIR "/assets/story",
                                    [](std::string_view text, const StoryReader::IsVariable& isVariable) {
                                        return ArticyLuaHelper::ConvertExpression(text, isVariable);
                                    })));
        DialogueState::ResetKeepingDatabases();
        ArticyDataManager::Initialize("Kastmoor");
    }

    Ref<ConsoleRecord> record = MakeShared<ConsoleRecord>();
};

TEST_F(StoryContentTest, LoadsWithoutAComplaint) {
    ASSERT_TRUE(ArticyDataManager::CurrentStoryPackData());
    EXPECT_EQ(ArticyDataManager::CurrentStoryPackData()->nameInDatabase, "StoryPack_Main");
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}
