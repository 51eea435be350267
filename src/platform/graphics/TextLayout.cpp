#include "platform/graphics/TextLayout.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/TextGeometry.h"
#include "platform/graphics/TextLines.h"
#include "platform/graphics/TextMarkup.h"
#include "platform/graphics/TextShaper.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

Ref<Texture> (*findSprite)(std::string_view name) = nullptr;

} // namespace

// Each step is done when something asks for it: markup, shape, lines, pens, links.
struct TextLayout::Parts {
    std::string markupText;
    TextStyle style;
    float width = 0.0f;
    float revealed = showAll;

    std::optional<TextMarkup> markup;
    std::string visibleText;
    std::vector<Ref<Texture>> sprites;
    std::optional<ShapedText> shaped;
    std::optional<std::vector<TextLine>> lines;
    std::vector<glm::vec2> pens;
    std::optional<std::vector<TextLink>> links;
    std::optional<float> preferredWidth;
    std::pair<float, float> measured{-1.0f, 0.0f}; // the last width asked for, and the height for it
    TextGeometry geometry;

    void ForgetMarkup() {
        markup.reset();
        ForgetShape();
    }
    void ForgetShape() {
        shaped.reset();
        preferredWidth.reset();
        measured.first = -1.0f;
        ForgetLines();
    }
    void ForgetLines() {
        lines.reset();
        links.reset();
        geometry.Forget();
    }

    const TextMarkup& Markup();
    const ShapedText& Shaped();
    TextLines Breaker() { return {Markup(), Shaped(), style}; }
    float LineWidth() const { return style.wraps ? width : std::numeric_limits<float>::infinity(); }
    const std::vector<TextLine>& Lines();
    const std::vector<TextLink>& Links();
    void SetSpriteWidths();
};

const TextMarkup& TextLayout::Parts::Markup() {
    if (markup)
        return *markup;
    markup.emplace(markupText, style.hasTags);
    visibleText = markup->text;
    sprites.clear();
    for (const std::string& name : markup->sprites) {
        sprites.push_back(findSprite ? findSprite(name) : nullptr);
        visibleText.erase(visibleText.find(TextMarkup::pictureMark), TextMarkup::pictureMark.size());
    }
    return *markup;
}

const ShapedText& TextLayout::Parts::Shaped() {
    if (!shaped) {
        shaped = TextShaper::Shape(Markup(), style.font ? *style.font : FontLibrary::Default());
        SetSpriteWidths();
    }
    return *shaped;
}

void TextLayout::Parts::SetSpriteWidths() {
    if (sprites.empty())
        return;
    for (ShapedGlyph& glyph : shaped->glyphs) {
        const int sprite = markup->spans[glyph.span].format.sprite;
        if (sprite < 0)
            continue;
        const Ref<Texture>& picture = sprites[static_cast<std::size_t>(sprite)];
        const glm::vec2 size = picture ? glm::vec2(picture->Size()) : glm::vec2(1.0f);
        glyph.advance = size.x / std::max(1.0f, size.y) * spriteHeight + spriteGap;
    }
}

const std::vector<TextLine>& TextLayout::Parts::Lines() {
    if (lines)
        return *lines;
    const TextLines breaker = Breaker();
    std::vector<TextLine> broken = breaker.Break(LineWidth());
    // Without wrapping, lines are still aligned in the width.
    if (!style.wraps)
        for (TextLine& line : broken)
            line.left += (width - line.width) * TextLines::PartBefore(style.alignment);
    pens = breaker.PlacePens(broken);
    lines = std::move(broken);
    return *lines;
}

const std::vector<TextLink>& TextLayout::Parts::Links() {
    if (links)
        return *links;
    const TextMarkup& source = Markup();
    std::vector<TextLink> found;
    for (const std::string& id : source.links)
        found.push_back({id, "", {}});
    for (std::size_t i = 0; i < source.spans.size(); ++i) {
        const TextMarkup::Span& span = source.spans[i];
        const std::size_t end = i + 1 < source.spans.size() ? source.spans[i + 1].begin : source.text.size();
        if (span.format.link >= 0 && span.format.sprite < 0)
            found[static_cast<std::size_t>(span.format.link)].words +=
                source.text.substr(span.begin, end - span.begin);
    }
    if (found.empty())
        return links.emplace();
    const std::vector<TextLine>& all = Lines();
    const TextLines breaker = Breaker();
    for (const TextLine& line : all) {
        int link = -1;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const ShapedGlyph& glyph = shaped->glyphs[i];
            const int previous = std::exchange(link, source.spans[glyph.span].format.link);
            if (link < 0 || glyph.isLineFeed)
                continue;
            std::vector<Rectangle>& rectangles = found[static_cast<std::size_t>(link)].rectangles;
            if (link != previous)
                rectangles.push_back({{pens[i].x, line.bottom}, {pens[i].x, line.top}});
            rectangles.back().high.x = std::min(pens[i].x + breaker.AdvanceOf(glyph), line.left + line.width);
        }
    }
    links = std::move(found);
    return *links;
}

TextLayout::TextLayout() : parts(std::make_unique<Parts>()) {}
TextLayout::~TextLayout() = default;
TextLayout::TextLayout(TextLayout&&) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&&) noexcept = default;

void TextLayout::SetMarkup(std::string newMarkup) {
    if (newMarkup == parts->markupText)
        return;
    parts->markupText = std::move(newMarkup);
    parts->ForgetMarkup();
}

const std::string& TextLayout::Markup() const {
    return parts->markupText;
}

void TextLayout::SetStyle(const TextStyle& newStyle) {
    const TextStyle earlier = std::exchange(parts->style, newStyle);
    TextStyle recoloured = earlier;
    recoloured.color = newStyle.color;
    if (earlier.hasTags != newStyle.hasTags)
        parts->ForgetMarkup();
    else if (earlier.font != newStyle.font || earlier.size != newStyle.size ||
             earlier.lineHeight != newStyle.lineHeight || earlier.spacing != newStyle.spacing ||
             earlier.paragraphIndent != newStyle.paragraphIndent)
        parts->ForgetShape();
    else if (recoloured != newStyle)
        parts->ForgetLines();
    else if (earlier != newStyle)
        parts->geometry.Forget();
}

const TextStyle& TextLayout::Style() const {
    return parts->style;
}

void TextLayout::SetWidth(float newWidth) {
    if (newWidth == parts->width)
        return;
    parts->width = newWidth;
    if (parts->style.wraps || parts->style.alignment != TextStyle::Alignment::Left)
        parts->ForgetLines();
}

const std::string& TextLayout::VisibleText() const {
    parts->Markup();
    return parts->visibleText;
}

float TextLayout::PreferredWidth() const {
    if (!parts->preferredWidth) {
        const TextLines breaker = parts->Breaker();
        parts->preferredWidth = breaker.WidthOf(breaker.Break(std::numeric_limits<float>::infinity()));
    }
    return *parts->preferredWidth;
}

float TextLayout::HeightFor(float width) const {
    if (!parts->style.wraps || width == parts->width)
        return Height();
    if (parts->measured.first != width)
        parts->measured = {width, -parts->Breaker().Break(width).back().bottom};
    return parts->measured.second;
}

float TextLayout::Height() const {
    return -parts->Lines().back().bottom;
}

int TextLayout::LineCount() const {
    return static_cast<int>(parts->Lines().size());
}

int TextLayout::ClusterCount() const {
    return parts->Shaped().clusterCount;
}

void TextLayout::Reveal(float clusters) {
    if (clusters == parts->revealed)
        return;
    parts->revealed = clusters;
    parts->geometry.Forget();
}

float TextLayout::Revealed() const {
    return parts->revealed;
}

const std::vector<TextLink>& TextLayout::Links() const {
    return parts->Links();
}

const TextLink* TextLayout::LinkAt(glm::vec2 point) const {
    for (const TextLink& link : Links())
        for (const Rectangle& rectangle : link.rectangles)
            if (rectangle.Contains(point))
                return &link;
    return nullptr;
}

Rectangle TextLayout::CaretAt(int cluster) const {
    const std::vector<TextLine>& lines = parts->Lines();
    const std::vector<ShapedGlyph>& glyphs = parts->shaped->glyphs;
    const auto isBefore = [](const ShapedGlyph& glyph, int wanted) {
        return static_cast<int>(glyph.cluster) < wanted;
    };
    const auto glyph = static_cast<std::size_t>(
        std::lower_bound(glyphs.begin(), glyphs.end(), cluster, isBefore) - glyphs.begin());
    const auto isInLine = [glyph](const TextLine& line) { return glyph < line.end; };
    auto line = std::find_if(lines.begin(), lines.end(), isInLine);
    if (line == lines.end())
        --line;
    const float x = glyph == line->begin ? line->left : parts->pens[glyph].x;
    return {{x, line->bottom}, {x, line->top}};
}

int TextLayout::ClusterNear(glm::vec2 point) const {
    const std::vector<TextLine>& lines = parts->Lines();
    const std::vector<ShapedGlyph>& glyphs = parts->shaped->glyphs;
    const auto reaches = [point](const TextLine& line) { return point.y >= line.bottom; };
    auto line = std::find_if(lines.begin(), lines.end(), reaches);
    if (line == lines.end())
        --line;
    const TextLines breaker = parts->Breaker();
    for (std::size_t i = line->begin; i < line->end; ++i)
        if (glyphs[i].isLineFeed || point.x < parts->pens[i].x + breaker.AdvanceOf(glyphs[i]) * 0.5f)
            return static_cast<int>(glyphs[i].cluster);
    // After the last letter; the caret of a wrapped line stands before the next line's first.
    const bool isLast = line->end == glyphs.size();
    return isLast ? parts->shaped->clusterCount : static_cast<int>(glyphs[line->end - 1].cluster);
}

void TextLayout::Draw(Renderer& renderer, const Brush& brush) const {
    if (!renderer.CanDraw() || parts->markupText.empty() || parts->revealed <= 0.0f)
        return;
    const std::vector<TextLine>& lines = parts->Lines();
    parts->geometry.Draw(
        {*parts->markup, *parts->shaped, parts->style, lines, parts->pens, parts->sprites, parts->revealed},
        renderer, brush);
}

void TextLayout::SetSpriteSource(Ref<Texture> (*find)(std::string_view name)) {
    findSprite = find;
}
