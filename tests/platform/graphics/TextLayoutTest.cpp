#include "platform/graphics/TextLayout.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/GlyphAtlas.h"
#include "platform/graphics/TextMarkup.h"
#include "platform/graphics/TextShaper.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <vector>

namespace {

TextLayout Lay(const std::string& markup, float width = 10000.0f, float size = 20.0f) {
    TextLayout layout;
    TextStyle style;
    style.size = size;
    layout.SetStyle(style);
    layout.SetWidth(width);
    layout.SetMarkup(markup);
    return layout;
}

} // namespace

TEST(TextLayoutTest, TagsAreReadAndUnknownOnesShow) {
    const struct {
        const char* markup;
        const char* visible;
    } cases[] = {
        {"<i>a</i><b>b</b> <u>c</u><br>d", "ab c\nd"},
        {"<uppercase>straße é</uppercase> é", "STRAẞE É é"},
        {"<color=#7A1F24>x<color=#00FF00>y</color>z</color><alpha=#88>w", "xyzw"},
        {"{fade}new{/fade} {other}", "new {other}"},
        {"<shout>Never closed", "Never closed"},
        {"<sprite name=\"attack\"> 2", " 2"},
        {"1 < 2 > 0, <unknown>, <color=#12>, <size=big>, </nothing>, <b",
         "1 < 2 > 0, <unknown>, <color=#12>, <size=big>, </nothing>, <b"},
        {"broken \xC3( \x02 end", "broken \uFFFD(  end"},
        {"", ""},
    };
    for (const auto& [markup, visible] : cases) {
        const TextLayout layout = Lay(markup);
        EXPECT_EQ(layout.VisibleText(), visible);
        EXPECT_GT(layout.Height(), 0.0f) << markup;
    }
    TextLayout raw = Lay("<b>a</b>");
    TextStyle untagged;
    untagged.hasTags = false;
    raw.SetStyle(untagged);
    EXPECT_EQ(raw.VisibleText(), "<b>a</b>");
}

// Rows of lists take their heights from these answers before anything is drawn.
TEST(TextLayoutTest, SizesAgreeWithTheLines) {
    const TextLayout layout = Lay("The quick brown fox jumps over the lazy dog.", 200.0f);
    EXPECT_GT(layout.LineCount(), 1);
    EXPECT_EQ(layout.HeightFor(layout.PreferredWidth()) * static_cast<float>(layout.LineCount()),
              layout.Height());
    EXPECT_EQ(layout.HeightFor(200.0f), layout.Height());
    // A word longer than the line is cut, not lost.
    EXPECT_GT(Lay("Unbreakableunbreakable", 50.0f).LineCount(), 3);
    EXPECT_EQ(Lay("a\n").LineCount(), 2);
    EXPECT_GT(Lay("<size=40>big</size> small").Height(), Lay("big small").Height() * 1.5f);
    EXPECT_FLOAT_EQ(Lay("<indent=5%>x").CaretAt(0).low.x, 500.0f);
    EXPECT_FLOAT_EQ(Lay("<margin=1em>x").CaretAt(0).low.x, 20.0f);
}

TEST(TextLayoutTest, AShortLastWordDoesntStandAlone) {
    const std::string words = "The quick brown fox jumps over it.";
    const float almost = Lay(words).PreferredWidth() - 1.0f;
    const TextLayout layout = Lay(words, almost);
    const float lastLine = layout.CaretAt(static_cast<int>(words.find("it."))).low.y;
    EXPECT_EQ(layout.LineCount(), 2);
    EXPECT_EQ(layout.CaretAt(static_cast<int>(words.find("over"))).low.y, lastLine);
    EXPECT_GT(layout.CaretAt(static_cast<int>(words.find("jumps"))).low.y, lastLine);
}

// Full lines reach both edges, a paragraph's last one doesn't. Where one of two long words would be torn
// apart, all have a ragged edge.
TEST(TextLayoutTest, PrintIsJustifiedAndIndented) {
    TextLayout layout = Lay("The quick brown fox jumps over the lazy dog today.\n\nIt does.", 200.0f);
    const float ragged = layout.Height();
    TextStyle print = layout.Style();
    print.alignment = TextStyle::Alignment::Justified;
    print.paragraphIndent = 1.5f;
    layout.SetStyle(print);
    const std::string& text = layout.VisibleText();
    const auto edgeAfter = [&](const char* word) {
        return layout.CaretAt(static_cast<int>(text.find(word) + std::string(word).size())).low.x;
    };
    EXPECT_NEAR(std::max(edgeAfter("brown"), edgeAfter("fox")), 200.0f, 0.5f); // whichever ends the line
    EXPECT_LT(edgeAfter("today."), 199.0f);
    EXPECT_FLOAT_EQ(layout.CaretAt(static_cast<int>(text.find("It"))).low.x, 1.5f * print.size);
    EXPECT_LT(layout.Height(), ragged);

    layout.SetMarkup("The quick brown fox jumps over unbreakable unbreakables.");
    for (const char* word : {"brown", "fox", "jumps", "over", "unbreakable"})
        EXPECT_LT(edgeAfter(word), 199.0f) << word;
}

TEST(TextLayoutTest, LinksAreKnownAtOnceAndRunOverLines) {
    TextLayout layout =
        Lay("See <link=\"tax\"><color=#7A1F24>the <b>tax</b> reform of Tamsk</color></link><alpha=#FF>, "
            "or <link=\"http://x.org/?a=b\">this</link>.",
            120.0f);
    layout.Reveal(0.0f);
    ASSERT_EQ(layout.Links().size(), 2u);
    const TextLink& first = layout.Links()[0];
    EXPECT_EQ(first.id, "tax");
    EXPECT_EQ(first.words, "the tax reform of Tamsk");
    EXPECT_EQ(layout.Links()[1].id, "http://x.org/?a=b");
    ASSERT_GT(first.rectangles.size(), 1u);
    for (const Rectangle& rectangle : first.rectangles)
        EXPECT_EQ(layout.LinkAt(rectangle.Center()), &first);
    EXPECT_EQ(layout.LinkAt({5.0f, -10.0f}), nullptr); // on "See"
}

// An accent or a joined sign never appears without its letter.
TEST(TextLayoutTest, CharactersAreThoseThatReadersSee) {
    EXPECT_EQ(Lay("ae\u0301x").ClusterCount(), 3);
    EXPECT_EQ(Lay("<b>fi</b>\nx").ClusterCount(), 4);
    EXPECT_EQ(Lay("").ClusterCount(), 0);
}

// Every apostrophe of the story stood upright, as on a typewriter.
TEST(TextLayoutTest, QuotationMarksAreDrawnCurved) {
    const auto shape = [](const char* text) {
        std::vector<std::uint32_t> glyphs;
        for (const ShapedGlyph& glyph :
             TextShaper::Shape(TextMarkup(text, true), *FontLibrary::Find("Lora")).glyphs)
            glyphs.push_back(glyph.id);
        return glyphs;
    };
    EXPECT_EQ(shape("It's \"a\" ship, (\"the <i>'Orn'</i>\")"), shape("It’s “a” ship, (“the <i>‘Orn’</i>”)"));
    EXPECT_EQ(shape("\"Don't\""), shape("“Don’t”"));
}

TEST(TextLayoutTest, CaretsAndPointsAgree) {
    const TextLayout layout = Lay("first words\nsecond\n", 10000.0f);
    for (int cluster = 0; cluster <= layout.ClusterCount(); ++cluster) {
        const Rectangle caret = layout.CaretAt(cluster);
        EXPECT_EQ(layout.ClusterNear({caret.low.x, caret.Center().y}), cluster);
    }
    EXPECT_LT(layout.CaretAt(layout.ClusterCount()).high.y, layout.CaretAt(12).high.y);
}

// Sizes come from tags, and those from anywhere.
TEST(GlyphAtlasTest, SizesThatNobodyCanReadDrawNothing) {
    const Face face{FontLibrary::Find("Lora")};
    const auto isDrawn = [&](float size) {
        return GlyphAtlas::Instance().Find(face, 36, size, 0).page != nullptr;
    };
    EXPECT_TRUE(isDrawn(20.0f));
    for (const float size : {0.0f, -20.0f, 30000.0f, 1e30f})
        EXPECT_FALSE(isDrawn(size)) << size;
}

TEST(FontLibraryTest, FontsAreFoundByTheirNames) {
    for (const char* family : {"Lora", "Playfair Display", "Rubik", "OpenDyslexic"}) {
        const Font* font = FontLibrary::Find(family, "Bold");
        ASSERT_TRUE(font) << family;
        EXPECT_NE(font->AssetName().find(family), std::string::npos);
    }
    EXPECT_EQ(FontLibrary::Find("Lora", "No Such Style"), FontLibrary::Find("Lora"));
    EXPECT_EQ(FontLibrary::Find("No Such Family"), nullptr);
}
