#include "ui/framework/texts/StringExtensions.h"
#include "platform/dialogue/DialogueState.h"
#include "startup/GameFixture.h"

namespace {

class StringExtensionsTest : public GameFixture {
protected:
    void SetUp() override {
        Start();
        Enter("Kastmoor");
    }
    static std::string Linked(const std::string& id, const std::string& words) {
        return "<link=\"" + id + "\"><color=#FFFFFF>" + words + "</color></link><alpha=#FF>";
    }
};

} // namespace

TEST_F(StringExtensionsTest, VariablesShowTheirValues) {
    const std::pair<const char*, const char*> texts[] = {{"{Game.Gold} crowns, {Game.Gold}", "10 crowns, 10"},
                                                         {"{{Game.Gold}", "{10"},
                                                         {"{Game.Gold", "{Game.Gold"},
                                                         {"}{Game.Gold}}", "}10}"},
                                                         {"", ""},
                                                         {"{Nobody.Knows}!", "!"}};
    for (const auto& [text, shown] : texts)
        EXPECT_EQ(StringExtensions::ToVariableFormatted(text), shown);
}

// Each of these values holds the next name a hundred times over.
TEST_F(StringExtensionsTest, ValuesThatNameEachOtherGrowToAnEnd) {
    std::string text;
    for (char name = 'a'; name < 'h'; ++name) {
        std::string value;
        for (int i = 0; i < 100; ++i)
            value += std::string("{Game.") + static_cast<char>(name + 1) + "}";
        DialogueState::WriteVariable(std::string("Game.") + name, value);
        text += std::string("{Game.") + name + "}";
    }
    EXPECT_LT(StringExtensions::ToVariableFormatted(text).size(), 1'000'000u);
}

TEST_F(StringExtensionsTest, EachCodexEntryIsLinkedByItsLongestKeyword) {
    const std::string text =
        StringExtensions::ToHyperlinkFormatted("The Great War, a War, an Armistice, a secret");
    EXPECT_EQ(text, "The " + Linked("0x1", "Great War") + ", a " + Linked("0x2", "War") +
                        ", an Armistice, a secret");
    EXPECT_EQ(StringExtensions::ToHyperlinkFormatted(text), text);
    EXPECT_NE(record->Errors().back().find("Text is already processed"), std::string::npos);

    EXPECT_EQ(StringExtensions::ToHyperlinkFormatted("an Armistice", "The Great War"), "an Armistice")
        << "which that article is about";

    DialogueState::WriteVariable("Game.IsSecretKnown", true);
    EXPECT_EQ(StringExtensions::ToHyperlinkFormatted("a secret"), "a " + Linked("0x3", "secret"));
    EXPECT_EQ(StringExtensions::ToTooltipFormatted("no gold left"),
              "no " + Linked("Gold Tip", "gold") + " left");
}

TEST(StringExtensionsTextTest, IdentifiersBecomeWords) {
    EXPECT_EQ(StringExtensions::AddSpacesOnUppercase("SaveFile"), "Save File");
    EXPECT_EQ(StringExtensions::AddSpacesOnUppercase(""), "");
}
