#include "util/DateTimeFormats.h"

#include "platform/scene/Time.h"

#include <gtest/gtest.h>

namespace {

LocalTime Moment(int year, unsigned month, unsigned day, int hour, int minute, int second) {
    return LocalTime(std::chrono::local_days(std::chrono::year(year) / month / day)) +
           std::chrono::hours(hour) + std::chrono::minutes(minute) + std::chrono::seconds(second);
}

} // namespace

TEST(DateTimeFormatsTest, WritesDatesForPlayersAndFiles) {
    const LocalTime afternoon = Moment(2024, 3, 5, 14, 7, 9);
    EXPECT_EQ(DateTimeFormats::ToFriendlyFormat(afternoon), "Mar 5, 2024, 2:07 PM");
    EXPECT_EQ(DateTimeFormats::Format(afternoon, DateTimeFormats::SaveFileDateTimeFormat),
              "05-03-2024_14-07-09");
    EXPECT_EQ(DateTimeFormats::Format(Moment(2024, 12, 31, 0, 5, 0),
                                      DateTimeFormats::CollectionItemObtainedDateFormat),
              "31/12/2024 12:05 AM");
}

TEST(DateTimeFormatsTest, ReadsOnlyWhatItWrote) {
    const auto parse = [](const char* text) {
        return DateTimeFormats::Parse(text, DateTimeFormats::SaveFileDateTimeFormat);
    };
    EXPECT_EQ(parse("29-02-2024_23-59-58"), Moment(2024, 2, 29, 23, 59, 58));
    for (const char* wrong : {"", "29-02-2023_00-00-00", "05-03-2024 14-07-09", "05-03-2024_24-00-00",
                              "5-3-2024_14-07-09", "ab-03-2024_14-07-09", "05-03-2024_14-07-09x"})
        EXPECT_FALSE(parse(wrong)) << wrong;
}

// Nobody was told when an item of the collection was obtained: its date could be written, but not read.
TEST(DateTimeFormatsTest, ReadsTwelveHourClocks) {
    const auto parse = [](const std::string& text) {
        return DateTimeFormats::Parse(text, DateTimeFormats::CollectionItemObtainedDateFormat);
    };
    for (const int hour : {0, 1, 11, 12, 13, 23}) {
        const LocalTime time = Moment(2024, 12, 31, hour, 5, 0);
        EXPECT_EQ(parse(DateTimeFormats::Format(time, DateTimeFormats::CollectionItemObtainedDateFormat)),
                  time);
    }
    EXPECT_FALSE(parse("31/12/2024 13:05 PM"));
    EXPECT_FALSE(parse("31/12/2024 12:05 XM"));
}
