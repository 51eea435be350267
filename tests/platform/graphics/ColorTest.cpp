#include "platform/graphics/Color.h"

#include <gtest/gtest.h>

TEST(ColorTest, ReadsAndWritesHexadecimals) {
    EXPECT_EQ(Color::FromHex("#7A1F24")->ToHex(), "7A1F24");
    EXPECT_EQ(Color::FromHex("7a1f2480")->ToBytes(), 0x80241F7Au);
    for (const char* wrong : {"", "#", "red", "#12345", "#1234567", "-12345", "12 456"})
        EXPECT_FALSE(Color::FromHex(wrong)) << wrong;
}
