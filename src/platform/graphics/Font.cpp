#include "platform/graphics/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {

FT_Library Rasteriser() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

} // namespace

// Some fonts ask for more air between lines than a panel has.
static constexpr float largestLineHeight = 1.4f;

Font::Font(std::string family, std::string style, const std::string& file)
    : family(std::move(family)),
      style(std::move(style)),
      assetName(this->family + " " + this->style),
      file(file) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* shapingFace = hb_face_create(blob, 0);
    hb_blob_destroy(blob);
    if (hb_face_get_glyph_count(shapingFace) == 0 || FT_New_Face(Rasteriser(), file.c_str(), 0, &face) != 0) {
        hb_face_destroy(shapingFace);
        throw std::runtime_error("Can't use the font file " + file);
    }
    // Shaped in the font's own units, which hold for every size.
    shaping = hb_font_create(shapingFace);
    hb_face_destroy(shapingFace);
    unitsPerEm = static_cast<float>(hb_face_get_upem(hb_font_get_face(shaping)));
    hb_font_extents_t extents{};
    hb_font_get_h_extents(shaping, &extents);
    ascent = static_cast<float>(extents.ascender) / unitsPerEm;
    descent = -static_cast<float>(extents.descender) / unitsPerEm;
    lineHeight =
        std::min(ascent + descent + static_cast<float>(extents.line_gap) / unitsPerEm, largestLineHeight);
}

Font::~Font() {
    FT_Done_Face(face);
    hb_font_destroy(shaping);
}

bool Font::Has(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaping, character, &glyph) != 0;
}
