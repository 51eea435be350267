#pragma once

#include <cstdint>
#include <memory>
#include <string>

struct FT_FaceRec_;
struct hb_font_t;

// One style of a font family, for text of any size.
class Font {
public:
    // Throws when the file can't be used.
    Font(std::string family, std::string style, const std::string& file);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    const std::string& Family() const { return family; }
    const std::string& Style() const { return style; }
    const std::string& File() const { return file; }
    // "Lora SemiBold"
    const std::string& AssetName() const { return assetName; }

    // Heights over and under the baseline, for text of size 1.
    float Ascent() const { return ascent; }
    float Descent() const { return descent; }
    float LineHeight() const { return lineHeight; }

    bool Has(char32_t character) const;

private:
    friend class GlyphAtlas;
    friend class TextShaper;

    std::string family;
    std::string style;
    std::string assetName;
    std::string file;
    float ascent = 0.0f;
    float descent = 0.0f;
    float lineHeight = 0.0f;
    float unitsPerEm = 1.0f;
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaping = nullptr;
};
