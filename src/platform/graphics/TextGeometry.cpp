#include "platform/graphics/TextGeometry.h"

#include "platform/graphics/GlyphAtlas.h"
#include "platform/graphics/TextLayout.h"
#include "platform/graphics/TextLines.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

namespace {

constexpr std::size_t mostQuads = 16000; // corners of one call are numbered with 16 bits
constexpr float fadeLength = 8.0f;       // characters

const std::vector<std::uint16_t>& QuadTriangles() {
    static const std::vector<std::uint16_t> triangles = [] {
        std::vector<std::uint16_t> made;
        for (std::size_t quad = 0; quad < mostQuads; ++quad)
            for (std::size_t corner : {0, 1, 2, 0, 2, 3})
                made.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
        return made;
    }();
    return triangles;
}

// How strongly the letters of a text show while it appears.
class Strength {
public:
    Strength(float revealed, int clusterCount)
        : revealed(revealed),
          // The last letter has faded in fully just when all are revealed.
          fadeFront(clusterCount > 0 ? revealed * (1.0f + fadeLength / static_cast<float>(clusterCount))
                                     : 0.0f) {}

    float Of(const ShapedGlyph& glyph, const TextFormat& format) const {
        const auto cluster = static_cast<float>(glyph.cluster);
        if (!format.isFadingIn)
            return cluster + 1.0f <= revealed ? 1.0f : 0.0f;
        return std::clamp((fadeFront - cluster) / fadeLength, 0.0f, 1.0f);
    }

private:
    float revealed;
    float fadeFront;
};

std::uint32_t ColorOf(const TextFormat& format, const TextStyle& style, float strength) {
    const Color& color = format.color ? *format.color : style.color;
    return color.WithAlpha(color.a * format.alpha * strength).ToBytes();
}

} // namespace

void TextGeometry::Draw(const Source& source, Renderer& renderer, const Brush& brush) {
    const float asked = glm::length(brush.place[1]);
    if (asked <= 0.0f || !std::isfinite(asked))
        return;
    const bool isResting = scale == 0.0f || std::abs(asked - lastScale) < asked * 0.0001f;
    const bool isSharp = std::abs(asked - scale) < asked * 0.0001f;
    const bool isCoarse = asked > scale * 2.0f; // in a panel that grows from nothing
    lastScale = asked;
    if (((isResting || isCoarse) && !isSharp) || atlasEdition != GlyphAtlas::Instance().Edition())
        Build(source, asked);

    Brush pixels = brush;
    const bool isStraight = brush.place[0].y == 0.0f && brush.place[1].x == 0.0f &&
                            std::abs(brush.place[0].x - scale) < scale * 0.001f &&
                            std::abs(brush.place[1].y - scale) < scale * 0.001f;
    if (isStraight)
        pixels.place = glm::mat3x2({1.0f, 0.0f}, {0.0f, 1.0f}, glm::round(brush.place[2]));
    else
        pixels.place = glm::mat3x2(brush.place[0] / scale, brush.place[1] / scale, brush.place[2]);
    Submit(renderer, pixels);
}

void TextGeometry::Submit(Renderer& renderer, const Brush& brush) const {
    for (std::size_t i = 0; i < sections.size(); ++i) {
        const std::size_t end = i + 1 < sections.size() ? sections[i + 1].first : corners.size();
        Brush with = brush;
        with.texture = sections[i].texture;
        for (std::size_t first = sections[i].first; first < end; first += mostQuads * 4) {
            const std::size_t count = std::min(end - first, mostQuads * 4);
            renderer.Draw(std::span(corners).subspan(first, count),
                          std::span(QuadTriangles()).first(count / 4 * 6), with);
        }
    }
}

void TextGeometry::Build(const Source& source, float newScale) {
    scale = newScale;
    // A full atlas starts anew in the middle of a text; then all of it is taken from the new pages.
    for (int attempt = 0; attempt < 2; ++attempt) {
        corners.clear();
        sections.clear();
        atlasEdition = GlyphAtlas::Instance().Edition();
        AddGlyphs(source);
        AddUnderlines(source);
        if (atlasEdition == GlyphAtlas::Instance().Edition())
            break;
    }
}

void TextGeometry::AddQuad(const Texture* texture, const Rectangle& place, const Rectangle& coordinates,
                           std::uint32_t color) {
    if (sections.empty() || sections.back().texture != texture)
        sections.push_back({texture, corners.size()});
    corners.push_back({place.low, coordinates.low, color});
    corners.push_back({{place.high.x, place.low.y}, {coordinates.high.x, coordinates.low.y}, color});
    corners.push_back({place.high, coordinates.high, color});
    corners.push_back({{place.low.x, place.high.y}, {coordinates.low.x, coordinates.high.y}, color});
}

void TextGeometry::AddGlyphs(const Source& source) {
    constexpr auto places = static_cast<float>(GlyphAtlas::placesPerPixel);
    GlyphAtlas& atlas = GlyphAtlas::Instance();
    const Strength strength(source.revealed, source.shaped.clusterCount);
    for (std::size_t i = 0; i < source.shaped.glyphs.size(); ++i) {
        const ShapedGlyph& glyph = source.shaped.glyphs[i];
        const TextFormat& format = source.markup.spans[glyph.span].format;
        const float shown = strength.Of(glyph, format);
        if (shown <= 0.0f || glyph.isSpace || glyph.isLineFeed)
            continue;
        const float size = format.SizeIn(source.style.size);
        const std::uint32_t color = ColorOf(format, source.style, shown);
        const glm::vec2 pen = (source.pens[i] + glm::vec2(glyph.x, glyph.y) * size +
                               glm::vec2(0.0f, format.raised.In(size, 0.0f))) *
                              scale;
        if (format.sprite >= 0) {
            const Texture* texture = source.sprites[static_cast<std::size_t>(format.sprite)].Get();
            const glm::vec2 low = glm::round(pen + glm::vec2(spriteGap * 0.5f, spriteFoot) * size * scale);
            const glm::vec2 extent =
                glm::round(glm::vec2(glyph.advance - spriteGap, spriteHeight) * size * scale);
            if (texture)
                AddQuad(texture, {low, low + extent}, {{0.0f, 0.0f}, {1.0f, 1.0f}}, color);
            continue;
        }
        const int quarter = static_cast<int>(std::floor(pen.x * places + 0.5f));
        const int whole = static_cast<int>(std::floor(static_cast<float>(quarter) / places));
        const AtlasGlyph& drawn = atlas.Find(source.shaped.faces[glyph.face], glyph.id, size * scale,
                                             quarter - whole * GlyphAtlas::placesPerPixel);
        if (!drawn.page)
            continue;
        const glm::vec2 low = glm::vec2(static_cast<float>(whole), std::round(pen.y)) + drawn.corner;
        AddQuad(drawn.page, {low, low + drawn.size}, drawn.coordinates, color);
    }
}

void TextGeometry::AddUnderlines(const Source& source) {
    const Strength strength(source.revealed, source.shaped.clusterCount);
    for (const TextLine& line : source.lines) {
        const float lineEnd = line.left + line.width;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const ShapedGlyph& glyph = source.shaped.glyphs[i];
            const TextFormat& format = source.markup.spans[glyph.span].format;
            const float shown = strength.Of(glyph, format);
            if (!format.isUnderlined || shown <= 0.0f || source.pens[i].x >= lineEnd)
                continue;
            const float size = format.SizeIn(source.style.size) * scale;
            const float right = std::min(source.pens[i + 1].x, lineEnd);
            const float end = i + 1 < line.end ? right : lineEnd;
            const float top =
                std::round((line.baseline + format.raised.In(size / scale, 0.0f)) * scale - size * 0.1f);
            const float thickness = std::max(1.0f, std::round(size * 0.06f));
            AddQuad(nullptr,
                    {{std::round(source.pens[i].x * scale), top - thickness}, {std::round(end * scale), top}},
                    {}, ColorOf(format, source.style, shown));
        }
    }
}
