#include "ui/story/DialogueSkipHelper.h"

#include "core/settings/BuildConfiguration.h"
#include "platform/device/Files.h"
#include "support/TestGame.h"
#include "util/EncryptionHelper.h"

#include <gtest/gtest.h>

namespace {

class DialogueSkipHelperTest : public testing::Test {
protected:
    DialogueSkipHelperTest() {
        DialogueSkipHelper::Initialize(); // does nothing after the first test of a process
        DialogueSkipHelper::LoadReadEntries();
    }
    // What stands in the file, in the clear; empty without one.
    std::string Stored() const {
        std::string content;
        Files::Read(path, content);
        EncryptionHelper::XorWithKey(content, BuildConfiguration::Instance()->readLinesKeyPhrase);
        return content;
    }
    void Store(std::string content) const {
        EncryptionHelper::XorWithKey(content, BuildConfiguration::Instance()->readLinesKeyPhrase);
        Files::Replace(path, content);
    }

    TestGame game;
    std::string path = game.DataFolder() + "/readentries.dat";
};

} // namespace

// Files of earlier versions depend on the keys.
TEST_F(DialogueSkipHelperTest, KeysAreFixed) {
    EXPECT_EQ(DialogueSkipHelper::KeyOf(""), 371857150);
    EXPECT_EQ(DialogueSkipHelper::KeyOf("abc"), 1099313834);
    EXPECT_EQ(BuildConfiguration::Instance()->readLinesKeyPhrase.size(), 47u);
}

TEST_F(DialogueSkipHelperTest, LinesAreKnownAgainInTheNextRun) {
    EXPECT_FALSE(DialogueSkipHelper::ReadEntry("abc"));
    EXPECT_TRUE(DialogueSkipHelper::ReadEntry("abc"));
    EXPECT_EQ(Stored(), "");
    DialogueSkipHelper::SaveIfNeeded();
    EXPECT_EQ(Stored(), R"({"entryHashes":[1099313834]})");
    DialogueSkipHelper::LoadReadEntries();
    EXPECT_TRUE(DialogueSkipHelper::HasBeenRead("abc"));

    Files::Delete(path);
    DialogueSkipHelper::ReadEntry("abc");
    DialogueSkipHelper::SaveIfNeeded(); // nothing is new
    EXPECT_EQ(Stored(), "");
    for (int i = 0; i < 99; ++i)
        DialogueSkipHelper::ReadEntry(std::to_string(i));
    EXPECT_EQ(Stored(), "");
    DialogueSkipHelper::ReadEntry("the hundredth");
    EXPECT_NE(Stored(), "");
}

TEST_F(DialogueSkipHelperTest, ADamagedFileCostsOnlyTheMarks) {
    for (const char* damaged :
         {"{}", "[1]", R"({"entryHashes":7})", R"({"entryHashes":["x"]})", "{\"entry"}) {
        Store(damaged);
        DialogueSkipHelper::ReadEntry("abc");
        DialogueSkipHelper::LoadReadEntries();
        EXPECT_EQ(DialogueSkipHelper::GetReadEntryCount(), 0) << damaged;
    }
    const std::vector<std::string> errors = game.Log().Errors();
    ASSERT_EQ(errors.size(), 5u);
    EXPECT_EQ(errors[0], "Failed to load dialogue read data: Failed to deserialize read entries data");
    Store(R"({"entryHashes":[5,5,-6]})");
    DialogueSkipHelper::LoadReadEntries();
    EXPECT_EQ(DialogueSkipHelper::GetReadEntryCount(), 2);
}
