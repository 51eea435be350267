#pragma once

#include "platform/graphics/TextLayout.h"
#include "platform/graphics/TextMarkup.h"
#include "platform/graphics/TextShaper.h"

#include <glm/vec2.hpp>

#include <vector>

// A line of a wrapped text. Heights have Y up and begin at the top of the text.
struct TextLine {
    std::size_t begin; // glyphs
    std::size_t end;
    float left = 0.0f;
    float width = 0.0f;   // without the blanks at its end
    float stretch = 0.0f; // added to each blank
    float top = 0.0f;
    float baseline = 0.0f;
    float bottom = 0.0f;
};

// Breaks shaped text into lines for a width, and tells where its glyphs stand.
class TextLines {
public:
    TextLines(const TextMarkup& markup, const ShapedText& shaped, const TextStyle& style);

    // The part of a line's free room that lies before it.
    static float PartBefore(TextStyle::Alignment alignment);

    // Infinite widths break only at line feeds.
    std::vector<TextLine> Break(float width) const;
    // The widest line together with its margins.
    float WidthOf(const std::vector<TextLine>& lines) const;
    // Where the pen stands on the baseline before each glyph, and after the last one.
    std::vector<glm::vec2> PlacePens(const std::vector<TextLine>& lines) const;
    float AdvanceOf(const ShapedGlyph& glyph) const;

private:
    // How a stretch between tags takes up room.
    struct Room {
        float size;
        float above;
        float below;
        float raised;
    };

    Room RoomOf(const TextFormat& format, const Face& face) const;
    const TextFormat& FormatAt(std::size_t glyph) const;
    std::size_t FindEnd(TextLine& line, float room) const;
    // A short last word of a paragraph doesn't stand alone: the one before it comes along. Where somebody is
    // writing, words stay where they are.
    void KeepCompany(TextLine& line, float room) const;
    float StretchFor(const TextLine& line, float spare) const;
    void Justify(std::vector<TextLine>& lines, float width) const;
    void SetHeights(TextLine& line, float top) const;

    const TextMarkup& markup;
    const ShapedText& shaped;
    const TextStyle& style;
    std::vector<float> sizes; // of each span
};
