/*
 * Turns a text and its format spans into one list of glyphs in the order of the text, with
 * HarfBuzz doing the shaping. Shape first numbers the clusters and notes where lines may break,
 * then walks the spans and joins neighbours of the same face into runs. Line feeds and pictures
 * are left out of the runs and get unshaped marks instead. A run with missing letters is split
 * among other fonts and shaped once more. Positions may only move forward through the text,
 * because the lookup of spans never goes back.
 */
#include "platform/graphics/TextShaper.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/TextMarkup.h"

#include <hb.h>
#include <utf8proc.h>

#include <algorithm>
#include <string>
#include <string_view>

namespace {

bool IsSpace(int character) {
    return character == ' ' || character == 0x3000;
}

// Ideographs and kana need no spaces between words.
bool IsIdeograph(int character) {
    return (character >= 0x2E80 && character <= 0xA4CF) || (character >= 0xF900 && character <= 0xFAFF) ||
           character >= 0x20000;
}

// Marks that may not begin a line where ideographs would otherwise let it break.
bool IsClosingMark(int character) {
    constexpr int marks[] = {0x3001, 0x3002, 0x300D, 0x300F, 0xFF01, 0xFF09, 0xFF0C, 0xFF1A, 0xFF1B,
                             0xFF1F, '.',    ',',    '!',    '?',    ')',    ':',    ';'};
    return std::find(std::begin(marks), std::end(marks), character) != std::end(marks);
}

// Tells whether a line may end between the last character and the next one; the one before them is
// 0 at the start of the text.
bool AllowsBreak(int before, int last, int next) {
    // Blanks stay with the line before them: in "a  b" the only break is right before the "b".
    if (IsSpace(next))
        return false;
    if (IsSpace(last) || last == 0x200B || last == 0x2014)
        return true;
    // A hyphen inside a word allows a break after it, as in "well-known". One at the start or
    // behind a blank doesn't, nor does one before a digit, which keeps "-5" and "3-4" whole.
    if (last == '-' || last == 0x2010 || last == 0x2013)
        return before != 0 && !IsSpace(before) && !(next >= '0' && next <= '9');
    return (IsIdeograph(last) || IsIdeograph(next)) && !IsClosingMark(next);
}

// Prefers a real style of the family to an altered one. The font's own style counts too, so a bold
// tag on an italic font looks for "BoldItalic". If only one half of that exists, the other is made
// by thickening or slanting.
Face FindFace(const Font& font, const TextFormat& format) {
    if (!format.isBold && !format.isItalic)
        return {&font};
    const bool isBold = format.isBold || font.Style().find("Bold") != std::string::npos;
    const bool isItalic = format.isItalic || font.Style().find("Italic") != std::string::npos;
    const std::string exact = std::string(isBold ? "Bold" : "") + (isItalic ? "Italic" : "");
    if (const Font* found = FontLibrary::FindExactly(font.Family(), exact))
        return {found};
    if (const Font* found = isBold ? FontLibrary::FindExactly(font.Family(), "Bold") : nullptr)
        return {found, false, isItalic};
    if (const Font* found = isItalic ? FontLibrary::FindExactly(font.Family(), "Italic") : nullptr)
        return {found, isBold, false};
    // Only what the tags ask for is added here, since the font already brings its own style.
    return {&font, format.isBold, format.isItalic};
}

// One buffer serves all runs, so texts have to be shaped one at a time, and a run's glyphs must be
// read before the next run clears them.
hb_buffer_t* Buffer() {
    static hb_buffer_t* const buffer = hb_buffer_create();
    return buffer;
}

// Texts are written with the keyboard's straight quotation marks and apostrophes; print has curved ones.
void CurveQuotes(hb_buffer_t* buffer, std::string_view text) {
    unsigned count = 0;
    hb_glyph_info_t* characters = hb_buffer_get_glyph_infos(buffer, &count);
    for (unsigned i = 0; i < count; ++i) {
        hb_glyph_info_t& character = characters[i];
        if (character.codepoint != '\'' && character.codepoint != '"')
            continue;
        // Of several marks in a row all open or all close.
        const std::size_t before = text.substr(0, character.cluster).find_last_not_of("'\"");
        // A row of marks opens at the start of the text or behind a blank, line feed or opening
        // bracket. The apostrophe in "don't" follows an "n" and so closes.
        const bool isOpening = before == std::string_view::npos ||
                               std::string_view(" \n([").find(text[before]) != std::string_view::npos;
        const hb_codepoint_t closing = character.codepoint == '"' ? 0x201D : 0x2019;
        // Each opening mark stands one code before its closing one: 0x201C and 0x201D, 0x2018 and
        // 0x2019.
        character.codepoint = isOpening ? closing - 1 : closing;
    }
}

} // namespace

ShapedText TextShaper::Shape(const TextMarkup& markup, const Font& font) {
    TextShaper shaper(markup, font);
    // Marks and glyphs read the cluster numbers and breaks, so these have to be there first.
    shaper.CountClusters();
    shaper.NumberOf({&font}); // an empty text has a height too
    shaper.result.glyphs.reserve(markup.text.size());

    const std::string& text = markup.text;
    std::size_t begin = 0;
    Face face;
    // Shapes what has gathered since the last run, in the face that held for it. Empty stretches
    // are passed over.
    const auto finishRun = [&](std::size_t end) {
        if (end > begin)
            shaper.ShapeRun(begin, end, face, false);
        begin = end;
    };
    for (std::size_t i = 0; i < markup.spans.size(); ++i) {
        const TextMarkup::Span& span = markup.spans[i];
        const std::size_t spanEnd = i + 1 < markup.spans.size() ? markup.spans[i + 1].begin : text.size();
        const Face spanFace = FindFace(font, span.format);
        // A mere change of colour doesn't end a run, so shaping carries on across it.
        if (spanFace != face || span.format.sprite >= 0)
            finishRun(span.begin);
        // Changed only now, since the run just finished still needed the earlier face.
        face = spanFace;
        if (span.format.sprite >= 0) {
            shaper.AddMark(span.begin, false);
            // The picture's span holds nothing but its mark, so the next run begins behind the
            // whole span.
            begin = spanEnd;
            continue;
        }
        for (std::size_t feed = text.find('\n', span.begin); feed < spanEnd;
             feed = text.find('\n', feed + 1)) {
            finishRun(feed);
            shaper.AddMark(feed, true);
            begin = feed + 1;
        }
    }
    finishRun(text.size());
    return std::move(shaper.result);
}

// Gives each byte the number of the cluster it belongs to. An "e", a combining accent of two bytes
// and an "x" get 0, 0, 0 and 1, which makes two clusters.
void TextShaper::CountClusters() {
    const std::string& text = markup.text;
    const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
    clusters.resize(text.size() + 1);
    breaks.resize(text.size() + 1);
    int before = 0;
    int last = 0;
    utf8proc_int32_t state = 0;
    std::uint32_t cluster = 0;
    for (std::size_t i = 0; i < text.size();) {
        utf8proc_int32_t character = bytes[i];
        std::size_t length = 1;
        // The length can be used unchecked because the markup's text is valid UTF-8.
        if (character >= 0x80)
            length = static_cast<std::size_t>(
                utf8proc_iterate(&bytes[i], static_cast<utf8proc_ssize_t>(text.size() - i), &character));
        // Two ASCII characters always belong to different clusters here, as the markup drops
        // carriage returns and the pair with a line feed can't occur. This spares the costlier
        // question.
        const bool isPlain = character < 0x80 && last < 0x80;
        if (isPlain)
            state = 0;
        if (i > 0 && (isPlain || utf8proc_grapheme_break_stateful(last, character, &state)))
            ++cluster;
        std::fill_n(&clusters[i], length, cluster);
        // Only the first byte of a character is set. Its other bytes and the entry behind the text
        // stay 0, so no break is reported there.
        breaks[i] = AllowsBreak(before, last, character);
        before = last;
        last = character;
        i += length;
    }
    result.clusterCount = text.empty() ? 0 : static_cast<int>(cluster) + 1;
}

// Finds the last span that begins at or before the place. It only moves forward, so places must
// not go back from one call to the next.
std::uint16_t TextShaper::SpanAt(std::size_t place) {
    while (span + 1 < markup.spans.size() && markup.spans[span + 1].begin <= place)
        ++span;
    return static_cast<std::uint16_t>(span);
}

std::uint8_t TextShaper::NumberOf(const Face& face) {
    const auto found = std::find(result.faces.begin(), result.faces.end(), face);
    if (found != result.faces.end())
        return static_cast<std::uint8_t>(found - result.faces.begin());
    result.faces.push_back(face);
    return static_cast<std::uint8_t>(result.faces.size() - 1);
}

// Everything not set here stays zero, the advance too. A picture is known by its span, whose
// format holds the index.
void TextShaper::AddMark(std::size_t place, bool isLineFeed) {
    ShapedGlyph glyph{};
    glyph.cluster = clusters[place];
    glyph.span = SpanAt(place);
    glyph.face = NumberOf({&font});
    glyph.startsCluster = true;
    glyph.isLineFeed = isLineFeed;
    glyph.allowsBreak = breaks[std::min(place + 1, markup.text.size())];
    result.glyphs.push_back(glyph);
}

void TextShaper::ShapeRun(std::size_t begin, std::size_t end, const Face& face, bool isLastResort) {
    hb_buffer_t* buffer = Buffer();
    hb_buffer_clear_contents(buffer);
    // HarfBuzz gets the whole text with the run's bounds, so it sees the letters around the run
    // and counts clusters as byte offsets from the start of the text. CurveQuotes and AddGlyphs
    // rely on these offsets.
    hb_buffer_add_utf8(buffer, markup.text.data(), static_cast<int>(markup.text.size()),
                       static_cast<unsigned>(begin), static_cast<int>(end - begin));
    // This must come before shaping, which replaces the characters with glyph numbers.
    CurveQuotes(buffer, markup.text);
    // The language is said here, since otherwise the machine's own would be taken.
    static const hb_language_t language = hb_language_from_string("en", -1);
    hb_buffer_set_language(buffer, language);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // Fills in only what is still unset, such as the script, so it comes after language and
    // direction.
    hb_buffer_guess_segment_properties(buffer);
    // Letters appear one by one and may differ in colour, so none are drawn as one.
    static const hb_feature_t features[] = {
        {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
        {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
    hb_shape(face.font->shaping, buffer, features, 2);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    // Glyph 0 is the font's sign for a missing letter.
    const bool isComplete = std::none_of(glyphs, glyphs + count,
                                         [](const hb_glyph_info_t& glyph) { return glyph.codepoint == 0; });
    // The last resort keeps glyph 0 where no font has the letter; without it this and
    // ReplaceMissing would call each other forever.
    if (isComplete || isLastResort)
        AddGlyphs(begin, end, face);
    else
        ReplaceMissing(begin, end, face);
}

// Sets each stretch in a font that has its letters.
void TextShaper::ReplaceMissing(std::size_t begin, std::size_t end, const Face& face) {
    // Goes by the first character of a cluster. The run's own font comes first, then the first in
    // the library that has it, and the run's own again when none does.
    const auto findFont = [&](std::size_t place) {
        utf8proc_int32_t character = 0;
        utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(&markup.text[place]),
                         static_cast<utf8proc_ssize_t>(end - place), &character);
        const auto has = [character](const Font& font) { return font.Has(static_cast<char32_t>(character)); };
        if (has(*face.font))
            return face.font;
        for (const auto& other : FontLibrary::All())
            if (has(*other))
                return static_cast<const Font*>(other.get());
        return face.font;
    };
    // Steps over whole clusters, so an accent isn't torn from its letter into another font.
    const auto nextCluster = [&](std::size_t place) {
        const std::uint32_t cluster = clusters[place];
        while (place < end && clusters[place] == cluster)
            ++place;
        return place;
    };
    while (begin < end) {
        Face replaced = face;
        replaced.font = findFont(begin);
        std::size_t at = nextCluster(begin);
        // Neighbours that need the same font are shaped together: two Latin letters, two
        // ideographs and a Latin letter become three runs if the font lacks the ideographs.
        while (at < end && findFont(at) == replaced.font)
            at = nextCluster(at);
        ShapeRun(begin, at, replaced, true);
        begin = at;
    }
}

void TextShaper::AddGlyphs(std::size_t begin, std::size_t end, const Face& face) {
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(Buffer(), &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(Buffer(), &count);
    // Turns font units into shares of the letter size: at 1000 units per em an advance of 500
    // becomes 0.5.
    const float scale = 1.0f / face.font->unitsPerEm;
    const std::uint8_t faceNumber = NumberOf(face);
    for (unsigned i = 0; i < count; ++i) {
        const std::size_t place = infos[i].cluster;
        const std::size_t next = i + 1 < count ? infos[i + 1].cluster : end;
        ShapedGlyph& glyph = result.glyphs.emplace_back();
        glyph.id = infos[i].codepoint;
        glyph.cluster = clusters[place];
        glyph.advance = static_cast<float>(places[i].x_advance) * scale;
        glyph.x = static_cast<float>(places[i].x_offset) * scale;
        glyph.y = static_cast<float>(places[i].y_offset) * scale;
        glyph.span = SpanAt(place);
        glyph.face = faceNumber;
        glyph.startsCluster = place == begin || i == 0 || infos[i - 1].cluster != infos[i].cluster;
        glyph.isSpace = markup.text[place] == ' ';
        glyph.isLineFeed = false;
        // Where several glyphs stand for the same place in the text, only the last may end a line.
        // The last glyph of a run looks at the character behind the run.
        glyph.allowsBreak = next > place && breaks[next];
    }
}
