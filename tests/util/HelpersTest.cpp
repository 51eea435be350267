#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/scene/SceneFixture.h"
#include "support/TemporaryFolder.h"
#include "util/DateTimeFormats.h"
#include "util/EncryptionHelper.h"
#include "util/EventsHelper.h"
#include "util/GZipHelper.h"
#include "util/TimestampExtensions.h"

#include <cstdlib>
#include <ctime>
#include <stdexcept>

class HelpersTest : public SceneFixture {
protected:
    void SetUp() override { Device::SetDataFolder(folder.Path()); }
    TemporaryFolder folder;
};

TEST_F(HelpersTest, AFailingListenerStopsNoOther) {
    Event<int> event;
    std::vector<int> heard;
    event.Add([&](int value) { heard.push_back(value); });
    event.Add([](int) { throw std::runtime_error("broken"); });
    event.Add([&](int value) { heard.push_back(value + 1); });

    EventsHelper::InvokeWithExceptionHandling(event, 1);
    EXPECT_EQ(heard, (std::vector{1, 2}));
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_NE(messages[0].find("<color=red>Exception in Handler: "), std::string::npos);
    EXPECT_NE(messages[0].find("broken"), std::string::npos);
}

TEST(EncryptionHelperTest, ScramblesAndDigests) {
    std::string bytes = "velmarch\x80";
    EncryptionHelper::XorWithKey(bytes, "key");
    EXPECT_NE(bytes, "velmarch\x80");
    EncryptionHelper::XorWithKey(bytes, "key");
    EXPECT_EQ(bytes, "velmarch\x80");
    EXPECT_THROW(EncryptionHelper::XorWithKey(bytes, ""), std::invalid_argument);

    EXPECT_EQ(EncryptionHelper::GenerateSHA256("abc"),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    const std::string random = EncryptionHelper::GenerateRandomString(5000);
    EXPECT_EQ(random.size(), 5000u);
    EXPECT_EQ(random.find_first_not_of("0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._"),
              std::string::npos);
    EXPECT_THROW(EncryptionHelper::GenerateRandomString(0), std::invalid_argument);
}

// What happened in July was an hour off in January.
TEST_F(HelpersTest, TimesAreThoseOfTheirSeason) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    Time::SetClock(std::make_unique<SystemClock>());
    const auto shown = [](std::string_view unixSeconds) {
        return DateTimeFormats::Format(*TimestampExtensions::ToLocalTime(unixSeconds), "dd-MM HH:mm");
    };
    EXPECT_EQ(shown("1705320000"), "15-01 13:00");
    EXPECT_EQ(shown("1721044800"), "15-07 14:00");
    unsetenv("TZ");
    tzset();
}

TEST_F(HelpersTest, GzipFilesComeBackWholeOrNotAtAll) {
    const std::string original = folder.Path() + "/a", packed = folder.Path() + "/b",
                      unpacked = folder.Path() + "/c";
    std::string text;
    for (int i = 0; i < 30000; ++i)
        text += std::to_string(i * i);
    Files::Replace(original, text);
    GZipHelper::CompressFile(original, packed);
    GZipHelper::DecompressFile(packed, unpacked);
    std::string content;
    Files::Read(unpacked, content);
    EXPECT_EQ(content, text);

    EXPECT_THROW(GZipHelper::DecompressFile(original, unpacked), std::runtime_error);
    EXPECT_THROW(GZipHelper::CompressFile(folder.Path() + "/missing", packed), std::runtime_error);

    Files::Replace(original, std::string(131072, 'a'));
    GZipHelper::CompressFile(original, packed);
    Files::Read(packed, content);
    for (std::size_t size = 0; size < content.size(); ++size) {
        Files::Replace(packed, content.substr(0, size));
        EXPECT_THROW(GZipHelper::DecompressFile(packed, unpacked), std::runtime_error) << size;
    }
}
