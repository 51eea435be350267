#include "platform/graphics/TextLines.h"

#include "platform/graphics/Font.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

// A text given exactly the width that it prefers must not wrap for a rounding error.
constexpr float tolerance = 0.05f;
// A line with few blanks would fall apart: then the whole text stays ragged. Times the size.
constexpr float mostStretch = 0.7f;
// What stands alone under a paragraph looks forgotten up to there, and a line above it unfinished from there
// down. Parts of the width.
constexpr float widestForgotten = 0.2f;
constexpr float narrowestFull = 0.6f;

} // namespace

TextLines::TextLines(const TextMarkup& markup, const ShapedText& shaped, const TextStyle& style)
    : markup(markup), shaped(shaped), style(style) {
    for (const TextMarkup::Span& span : markup.spans)
        sizes.push_back(span.format.SizeIn(style.size));
}

const TextFormat& TextLines::FormatAt(std::size_t glyph) const {
    return glyph < shaped.glyphs.size() ? markup.spans[shaped.glyphs[glyph].span].format
                                        : markup.spans.back().format;
}

float TextLines::AdvanceOf(const ShapedGlyph& glyph) const {
    return (glyph.advance + (glyph.startsCluster ? style.spacing : 0.0f)) * sizes[glyph.span];
}

std::vector<TextLine> TextLines::Break(float width) const {
    std::vector<TextLine> lines;
    const float shareOf = std::isfinite(width) ? width : 0.0f;
    float top = 0.0f;
    std::size_t next = 0;
    bool isAfterFeed = true;
    while (next < shaped.glyphs.size() || isAfterFeed) {
        const TextFormat& format = FormatAt(next);
        const float size = format.SizeIn(style.size);
        const float margin = format.margin.In(size, shareOf);
        const bool isIndented = isAfterFeed && !lines.empty();
        const float indent =
            format.indent.In(size, shareOf) + (isIndented ? style.paragraphIndent * size : 0.0f);

        TextLine line{next, next};
        line.end = FindEnd(line, width - 2.0f * margin - indent);
        if (std::isfinite(width) && style.hasTags && style.alignment != TextStyle::Alignment::Justified)
            KeepCompany(line, width - 2.0f * margin - indent);
        next = line.end;
        isAfterFeed = next > line.begin && shaped.glyphs[next - 1].isLineFeed;
        const float spare = std::isfinite(width) ? width - 2.0f * margin - indent - line.width : 0.0f;
        line.left = margin + indent + spare * PartBefore(style.alignment);
        SetHeights(line, top);
        top = line.bottom;
        lines.push_back(line);
    }
    if (std::isfinite(width) && style.alignment == TextStyle::Alignment::Justified)
        Justify(lines, width);
    return lines;
}

// Answers the glyph after the line's last one, and sets the line's width.
std::size_t TextLines::FindEnd(TextLine& line, float room) const {
    const std::vector<ShapedGlyph>& glyphs = shaped.glyphs;
    float pen = 0.0f;
    float visible = 0.0f;
    std::size_t breakAfter = line.begin;
    float widthAtBreak = 0.0f;
    for (std::size_t i = line.begin; i < glyphs.size(); ++i) {
        const ShapedGlyph& glyph = glyphs[i];
        if (glyph.isLineFeed) {
            line.width = visible;
            return i + 1;
        }
        const float advance = AdvanceOf(glyph);
        if (!glyph.isSpace && pen + advance > room + tolerance && i > line.begin && glyph.startsCluster) {
            line.width = breakAfter > line.begin ? widthAtBreak : visible;
            return breakAfter > line.begin ? breakAfter : i;
        }
        pen += advance;
        if (!glyph.isSpace)
            visible = pen;
        if (glyph.allowsBreak) {
            breakAfter = i + 1;
            widthAtBreak = visible;
        }
    }
    line.width = visible;
    return glyphs.size();
}

void TextLines::KeepCompany(TextLine& line, float room) const {
    const std::vector<ShapedGlyph>& glyphs = shaped.glyphs;
    float rest = 0.0f;
    for (std::size_t i = line.end; i < glyphs.size() && !glyphs[i].isLineFeed; ++i) {
        rest += AdvanceOf(glyphs[i]);
        const bool isLastWord = i + 1 == glyphs.size() || !glyphs[i].allowsBreak;
        if (!isLastWord || rest > widestForgotten * room)
            return;
    }
    if (rest == 0.0f || glyphs[line.end - 1].isLineFeed)
        return;
    std::size_t end = line.end - 1;
    while (end > line.begin && !glyphs[end - 1].isSpace) // "thirty-three" stays whole
        --end;
    float pen = 0.0f;
    float visible = 0.0f;
    for (std::size_t i = line.begin; i < end; ++i) {
        pen += AdvanceOf(glyphs[i]);
        if (!glyphs[i].isSpace)
            visible = pen;
    }
    if (visible < narrowestFull * room)
        return;
    line.end = end;
    line.width = visible;
}

float TextLines::PartBefore(TextStyle::Alignment alignment) {
    switch (alignment) {
    case TextStyle::Alignment::Center:
        return 0.5f;
    case TextStyle::Alignment::Right:
        return 1.0f;
    default:
        return 0.0f;
    }
}

float TextLines::StretchFor(const TextLine& line, float spare) const {
    const auto isSpace = [](const ShapedGlyph& glyph) { return glyph.isSpace; };
    const auto begin = shaped.glyphs.begin() + static_cast<std::ptrdiff_t>(line.begin);
    auto end = shaped.glyphs.begin() + static_cast<std::ptrdiff_t>(line.end);
    while (end != begin && end[-1].isSpace)
        --end;
    const auto blanks = std::count_if(begin, end, isSpace);
    return blanks > 0 ? spare / static_cast<float>(blanks) : std::numeric_limits<float>::infinity();
}

void TextLines::Justify(std::vector<TextLine>& lines, float width) const {
    std::vector<TextLine> justified = lines;
    for (TextLine& line : justified) {
        if (line.end == shaped.glyphs.size() || shaped.glyphs[line.end - 1].isLineFeed)
            continue;
        const TextFormat& format = FormatAt(line.begin);
        const float room = width - line.left - format.margin.In(format.SizeIn(style.size), width);
        line.stretch = StretchFor(line, room - line.width);
        if (line.stretch > mostStretch * style.size)
            return;
        line.width = room;
    }
    lines = std::move(justified);
}

TextLines::Room TextLines::RoomOf(const TextFormat& format, const Face& face) const {
    const Font& font = *face.font;
    const float size = format.SizeIn(style.size);
    const float height = (style.lineHeight > 0.0f ? style.lineHeight : font.LineHeight()) * size;
    const float spare = (height - (font.Ascent() + font.Descent()) * size) * 0.5f;
    // The initial of a printed text is higher than its line, not deeper.
    const float depth = style.paragraphIndent > 0.0f ? std::min(size, style.size) : size;
    return {size, font.Ascent() * size + spare, (font.Descent() * size + spare) * depth / size,
            format.raised.In(size, 0.0f)};
}

void TextLines::SetHeights(TextLine& line, float top) const {
    const bool isBlank = line.end == line.begin + 1 && shaped.glyphs[line.begin].isLineFeed;
    if (isBlank && style.paragraphIndent > 0.0f) {
        line.top = line.baseline = line.bottom = top;
        return;
    }
    float above = 0.0f;
    float below = 0.0f;
    const auto add = [&](const TextFormat& format, const Face& face) {
        const Room room = RoomOf(format, face);
        above = std::max(above, room.above + std::max(0.0f, room.raised));
        below = std::max(below, room.below - std::min(0.0f, room.raised));
    };
    int span = -1;
    int face = -1;
    for (std::size_t i = line.begin; i < line.end; ++i) {
        const ShapedGlyph& glyph = shaped.glyphs[i];
        if (glyph.span == span && glyph.face == face)
            continue;
        span = glyph.span;
        face = glyph.face;
        // A line feed after other letters takes up no room of its own.
        if (!glyph.isLineFeed || i == line.begin)
            add(markup.spans[glyph.span].format, shaped.faces[glyph.face]);
    }
    if (line.begin == line.end)
        add(markup.spans.back().format, shaped.faces.front());
    line.top = top;
    line.baseline = top - above;
    line.bottom = line.baseline - below;
}

float TextLines::WidthOf(const std::vector<TextLine>& lines) const {
    float widest = 0.0f;
    for (const TextLine& line : lines) {
        const TextFormat& format = FormatAt(line.begin);
        const float size = format.SizeIn(style.size);
        widest =
            std::max(widest, line.width + 2.0f * format.margin.In(size, 0.0f) + format.indent.In(size, 0.0f));
    }
    return widest;
}

std::vector<glm::vec2> TextLines::PlacePens(const std::vector<TextLine>& lines) const {
    std::vector<glm::vec2> pens(shaped.glyphs.size() + 1);
    for (const TextLine& line : lines) {
        float pen = line.left;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            pens[i] = {pen, line.baseline};
            pen += AdvanceOf(shaped.glyphs[i]) + (shaped.glyphs[i].isSpace ? line.stretch : 0.0f);
        }
        pens[line.end] = {pen, line.baseline};
    }
    return pens;
}
