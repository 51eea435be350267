#include "platform/device/Device.h"

#include "platform/Program.h"
#include "support/ConsoleRecord.h"

#include <gtest/gtest.h>

// Addresses come from news feeds: none may start a program or open a file.
TEST(DeviceTest, OpensWebAddressesOnly) {
    const ConsoleRecord console;
    std::vector<std::string> opened;
    Device::OverrideBrowser([&](const std::string& address) { opened.push_back(address); });
    EXPECT_TRUE(Device::OpenAddress("https://example.org/news?id=1&x=$(ls)"));
    EXPECT_TRUE(Device::OpenAddress("http://example.org"));
    for (const char* refused : {"file:///etc/passwd", "javascript:alert(1)", "/usr/bin/true", "", "-h"})
        EXPECT_FALSE(Device::OpenAddress(refused)) << refused;
    Device::OverrideBrowser(nullptr);
    EXPECT_EQ(opened.size(), 2u);
    EXPECT_EQ(console.Errors().size(), 5u);
}

TEST(ProgramTest, ReadsItsOptionsOrSaysWhatIsWrong) {
    int exitCode = 0;
    const char* all[] = {"velmarch", "--data", "/tmp/x",    "--size", "800x600",
                         "--mobile", "--fine", "--seconds", "2.5"};
    const std::optional<ProgramOptions> options = Program::ReadOptions(9, all, exitCode);
    ASSERT_TRUE(options);
    EXPECT_EQ(options->dataFolder, "/tmp/x");
    EXPECT_EQ(options->size, glm::ivec2(800, 600));
    EXPECT_EQ(options->seconds, 2.5);
    EXPECT_TRUE(options->isMobile);
    EXPECT_TRUE(options->isFine);

    const char* wrong[][3] = {{"velmarch", "--size", "800"},     {"velmarch", "--size", "0x600"},
                              {"velmarch", "--seconds", "long"}, {"velmarch", "--seconds", "-1"},
                              {"velmarch", "--fast", "1"},       {"velmarch", "--data", ""}};
    for (const auto& arguments : wrong) {
        exitCode = 0;
        EXPECT_FALSE(Program::ReadOptions(3, arguments, exitCode)) << arguments[1] << " " << arguments[2];
        EXPECT_EQ(exitCode, 2);
    }
}
