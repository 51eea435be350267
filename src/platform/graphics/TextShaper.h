#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

class Font;
class TextMarkup;

// A font, and what has to be done to its letters where the family lacks a style.
struct Face {
    const Font* font = nullptr;
    bool isThickened = false;
    bool isSlanted = false;

    bool operator==(const Face&) const = default;
};

// A picture in a text is a little taller than capitals and centred on them; shares of the letter size.
constexpr float spriteHeight = 1.2f;
constexpr float spriteFoot = -0.25f;
constexpr float spriteGap = 0.1f;

// A letter's picture in a text; lengths are shares of the letter size.
struct ShapedGlyph {
    std::uint32_t id;
    std::uint32_t cluster; // the number of the character that it belongs to
    float advance;
    float x; // away from where the pen stands
    float y;
    std::uint16_t span; // of the markup
    std::uint8_t face;  // in the list of faces
    bool startsCluster : 1;
    bool isSpace : 1;
    bool isLineFeed : 1;
    bool allowsBreak : 1; // a line may end after it
};

struct ShapedText {
    std::vector<ShapedGlyph> glyphs;
    std::vector<Face> faces;
    int clusterCount = 0;
};

// Turns characters into glyphs. What comes out holds for every size and width.
class TextShaper {
public:
    static ShapedText Shape(const TextMarkup& markup, const Font& font);

private:
    TextShaper(const TextMarkup& markup, const Font& font) : markup(markup), font(font) {}

    void CountClusters();
    void ShapeRun(std::size_t begin, std::size_t end, const Face& face, bool isLastResort);
    void ReplaceMissing(std::size_t begin, std::size_t end, const Face& face);
    void AddGlyphs(std::size_t begin, std::size_t end, const Face& face);
    void AddMark(std::size_t place, bool isLineFeed);
    std::uint16_t SpanAt(std::size_t place);
    std::uint8_t NumberOf(const Face& face);

    const TextMarkup& markup;
    const Font& font;
    ShapedText result;
    std::vector<std::uint32_t> clusters; // for every byte of the text
    std::vector<std::uint8_t> breaks;    // for every byte: a line may end before it
    std::size_t span = 0;
};
