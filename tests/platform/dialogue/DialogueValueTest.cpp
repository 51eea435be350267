#include "platform/dialogue/DialogueValue.h"

#include <gtest/gtest.h>

TEST(DialogueValueTest, ReadsTheSameValueInThreeWays) {
    struct Case {
        DialogueValue value;
        const char* text;
        bool flag;
        int number;
    };
    const Case cases[] = {
        {{}, "", false, 0},
        {true, "True", true, 0},
        {false, "False", false, 0},
        {3.0, "3", false, 3},
        {1, "1", false, 1},
        {1e15, "1000000000000000", false, 0},
        {-0.0, "0", false, 0},
        {2.5, "2.5", false, 0},
        {1.0 / 3, "0.33333333333333", false, 0},
        {0.1 + 0.2, "0.3", false, 0},
        {3.0000000000000004, "3", false, 3},
        {1e-7, "0.0000001", false, 0},
        {1e-30, "0", false, 0},
        {-2147483648.0, "-2147483648", false, -2147483648},
        {2147483648.0, "2147483648", false, 0},
        {"tRuE", "tRuE", true, 0},
        {" true", " true", false, 0},
        {" +12 ", " +12 ", false, 12},
        {"3.0", "3.0", false, 0},
        {"12a", "12a", false, 0},
        {"99999999999", "99999999999", false, 0},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(each.value.AsText(), each.text);
        EXPECT_EQ(each.value.AsBool(), each.flag) << each.text;
        EXPECT_EQ(each.value.AsInt(), each.number) << each.text;
    }
}

// A name is no number, even where the standard's own reader takes it for one.
TEST(DialogueValueTest, NamesAreNoNumbers) {
    for (const char* name : {"Nan", "Inf", "-infinity", "Osk"})
        EXPECT_EQ(DialogueValue(name).AsNumber(), 0.0) << name;
}
