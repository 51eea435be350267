#include "platform/graphics/GlyphAtlas.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/TextShaper.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>

namespace {

constexpr int pageSide = 1024; // a screen full of text fills one or two
constexpr std::size_t mostPages = 24;
constexpr int gap = 1; // keeps neighbours out of a smoothed edge

} // namespace

GlyphAtlas& GlyphAtlas::Instance() {
    static GlyphAtlas atlas;
    return atlas;
}

std::size_t GlyphAtlas::KeyHash::operator()(const Key& key) const {
    std::size_t hash = reinterpret_cast<std::size_t>(key.font) >> 4;
    hash = hash * 31 + key.glyph;
    hash = hash * 8191 + key.size;
    return hash * 31 + key.place * 4 + key.changes;
}

const AtlasGlyph& GlyphAtlas::Find(const Face& face, std::uint32_t glyph, float pixelSize, int place) {
    static const AtlasGlyph nothing;
    if (!(pixelSize > 0.0f && pixelSize < pageSide))
        return nothing;
    const Key key{face.font, glyph, static_cast<std::uint32_t>(std::lround(pixelSize * 64.0f)),
                  static_cast<std::uint8_t>(place),
                  static_cast<std::uint8_t>((face.isThickened ? 1 : 0) + (face.isSlanted ? 2 : 0))};
    const auto found = glyphs.find(key);
    if (found != glyphs.end())
        return found->second;
    const AtlasGlyph drawn = Draw(face, key);
    return glyphs[key] = drawn;
}

AtlasGlyph GlyphAtlas::Draw(const Face& face, const Key& key) {
    FT_Face outlines = face.font->face;
    FT_Set_Char_Size(outlines, 0, static_cast<FT_F26Dot6>(key.size), 72, 72);
    // Light hinting sharpens baselines and leaves widths alone.
    if (FT_Load_Glyph(outlines, key.glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0)
        return {};
    FT_GlyphSlot slot = outlines->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    if (face.isThickened)
        FT_Outline_Embolden(&slot->outline, static_cast<FT_Pos>(key.size / 28));
    if (face.isSlanted) {
        const FT_Matrix slant{0x10000, 0x3400, 0, 0x10000};
        FT_Outline_Transform(&slot->outline, &slant);
    }
    FT_Outline_Translate(&slot->outline, key.place * 64 / placesPerPixel, 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0)
        return {};

    const FT_Bitmap& bitmap = slot->bitmap;
    const glm::ivec2 size(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    if (size.x == 0 || size.y == 0 || size.x > pageSide - gap || size.y > pageSide - gap)
        return {};
    std::vector<std::uint8_t> rows(static_cast<std::size_t>(size.x) * size.y);
    for (int y = 0; y < size.y; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, size.x,
                    &rows[static_cast<std::size_t>(size.y - 1 - y) * size.x]);

    const glm::ivec2 corner = Reserve(size);
    pages.back()->SetPixels(corner, size, rows.data());
    AtlasGlyph glyph;
    glyph.page = pages.back().Get();
    glyph.coordinates = {glm::vec2(corner) / static_cast<float>(pageSide),
                         glm::vec2(corner + size) / static_cast<float>(pageSide)};
    glyph.corner = glm::vec2(slot->bitmap_left, slot->bitmap_top - size.y);
    glyph.size = glm::vec2(size);
    return glyph;
}

glm::ivec2 GlyphAtlas::Reserve(glm::ivec2 size) {
    if (next.x + size.x + gap > pageSide) {
        next = {0, next.y + rowHeight};
        rowHeight = 0;
    }
    if (pages.empty() || next.y + size.y + gap > pageSide) {
        if (pages.size() >= mostPages) {
            earlierPages = std::move(pages);
            pages.clear();
            glyphs.clear();
            ++edition;
        }
        pages.push_back(MakeShared<Texture>(glm::ivec2(pageSide), Texture::Format::Coverage));
        next = {0, 0};
        rowHeight = 0;
    }
    const glm::ivec2 corner = next;
    next.x += size.x + gap;
    rowHeight = std::max(rowHeight, size.y + gap);
    return corner;
}
