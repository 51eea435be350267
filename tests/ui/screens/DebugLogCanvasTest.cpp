#include "platform/assets/AssetFiles.h"
#include "platform/device/Device.h"
#include "platform/scene/SceneFixture.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"

class DebugLogCanvasTest : public SceneFixture {
protected:
    DebugLogCanvasTest() {
        AssetFiles::SetRoots({VELMARCH_SOURCE_DIR "/assets", VELMARCH_SOURCE_DIR "/build/art"});
        log = &SceneFile::Build("panels/Debug Log Canvas.xml");
        log->Awaken();
    }
    void SetUp() override {
        if (!Device::IsDevelopmentBuild())
            GTEST_SKIP() << "players don't get it";
    }
    void TearDown() override {
        SceneFixture::TearDown();
        AssetFiles::SetRoots({});
    }

    std::string Page(const std::string& name) {
        return log->Find("Container/" + name + " Page/Messages")->Get<Text>()->GetText();
    }
    void Press(const std::string& toggle) { log->Find(toggle)->Get<Toggle>()->SetValue(true); }

    SceneObject* log;
};

TEST_F(DebugLogCanvasTest, ComesWithTheFirstErrorAndShowsTheNewestOnTop) {
    EXPECT_EQ(Page("Information"), "Info Page");
    EXPECT_FALSE(log->Find("Container")->IsActive());
    Console::SetEnabled(false); // as the game does
    Console::Warning("fog");
    EXPECT_FALSE(log->Find("Toggle")->IsActive());
    Console::Error("ice");
    Console::Error("storm");
    EXPECT_TRUE(log->Find("Toggle")->IsActive());

    Press("Toggle");
    Press("Container/Tabs/Errors");
    Step(2);
    EXPECT_EQ(Page("Errors"),
              "Log Text: storm \n Stack Trace: \r\n------------------------------\r\n"
              "Log Text: ice \n Stack Trace: \r\n------------------------------\r\nError Page");
    EXPECT_EQ(Page("Warnings"), "Warning Page"); // nobody looks at it
}

// An error in every frame once filled the memory and took ever longer to lay out.
TEST_F(DebugLogCanvasTest, KeepsTheNewestMessagesOnly) {
    for (int i = 0; i < 500; ++i)
        Console::Information("message");
    Press("Toggle");
    Step(2);
    const std::string page = Page("Information");
    std::size_t count = 0;
    for (std::size_t at = page.find("message"); at != std::string::npos; at = page.find("message", at + 1))
        ++count;
    EXPECT_EQ(count, 200u);
}
