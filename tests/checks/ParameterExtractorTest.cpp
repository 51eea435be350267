#include "checks/ParameterExtractor.h"

#include <gtest/gtest.h>

TEST(ParameterExtractorTest, FindsWhatCallsNameInQuotes) {
    using Names = std::vector<std::string>;
    const std::pair<const char*, Names> cases[] = {
        {R"(EnableConversation("Conversation_A"))", {"Conversation_A"}},
        {R"(A("x", "y"); B("x"))", {"x", "y"}},
        {R"(A("12", " -3 ", "1.5", 4, true))", {"1.5"}},
        {R"(A(B("inner"), "outer"))", {"inner", "outer"}},
        {R"(A("a) b"))", {"a) b"}},
        {R"(A("say \"no\""))", {"say \"no\""}},
        {R"(A("x"); B("y")", {"x"}},           // never closed
        {R"(A("x", "y))", {}},                 // no bracket closes outside of quotes
        {R"(PlayMusic("Theme"); A("x"))", {}}, // speaks of something else
        {R"(!(A("x")))", {}},
        {"no call", {}},
        {"", {}},
    };
    for (const auto& [script, names] : cases)
        EXPECT_EQ(ParameterExtractor::ExtractUniqueParameters(script), names) << script;
}
