#include "ui/framework/texts/FreeMentions.h"
#include "util/IntegerExtensions.h"

#include <gtest/gtest.h>

TEST(FreeMentionsTest, OnlyFreeWordsAreReplaced) {
    struct Case {
        const char* text;
        const char* mention;
        const char* expected;
    };
    const Case cases[] = {
        {"The Army marches. Our Army!", "Army", "The [] marches. Our []!"},
        {"Armyman and Counterarmy, Army_1, Армия", "Army", "Armyman and Counterarmy, Army_1, Армия"},
        {"<b>Army</b>, <b>The Army men</b>", "Army", "<b>Army</b>, <b>The Army men</b>"},
        {"<b>The great Army is here now</b>", "Army", "<b>The great [] is here now</b>"},
        {"He said \"Army\" and \"the Army of all wins\"", "Army",
         "He said \"Army\" and \"the [] of all wins\""},
        {"a color, <color=#000000>or so</color>", "color", "a [], <color=#000000>or so</color>"},
        {"War—Army—peace", "Army", "War—[]—peace"},
        // Keywords once stood in a pattern as they were, and this one broke it.
        {"Since U.S. (1950) it rains, since UXSX 1950 too", "U.S. (1950)",
         "Since [] it rains, since UXSX 1950 too"},
        {"C++, not C", "C++", "[], not C"},
        // It became a link within the link.
        {"<link=\"1\">League of the Free Northern Cities</link> is free, Free to go", "Free",
         "<link=\"1\">League of the Free Northern Cities</link> is free, [] to go"},
        {"the écoles, école", "école", "the écoles, []"},
    };
    for (const Case& test : cases)
        EXPECT_EQ(FreeMentions::Replace(test.text, test.mention, "[]"), test.expected);
}

TEST(IntegerExtensionsTest, Ordinals) {
    const std::pair<int, const char*> ordinals[] = {{0, "0th"},     {1, "1st"},   {2, "2nd"},
                                                    {11, "11th"},   {22, "22nd"}, {103, "103rd"},
                                                    {112, "112th"}, {-1, "-1st"}};
    for (const auto& [number, shown] : ordinals)
        EXPECT_EQ(IntegerExtensions::DisplayWithSuffix(number), shown);
}
