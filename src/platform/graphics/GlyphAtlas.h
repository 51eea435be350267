#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/graphics/Texture.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

struct Face;

// A letter's picture at one size.
struct AtlasGlyph {
    const Texture* page = nullptr; // none for blanks, and for sizes that no page could hold
    Rectangle coordinates;
    glm::vec2 corner{0.0f}; // its lower left one, in pixels from the pen
    glm::vec2 size{0.0f};
};

// Pictures of letters, each drawn once at the very size in pixels at which it is shown.
class GlyphAtlas {
public:
    // Letters may stand at quarters of a pixel, so that their distances look even.
    static constexpr int placesPerPixel = 4;

    static GlyphAtlas& Instance();

    const AtlasGlyph& Find(const Face& face, std::uint32_t glyph, float pixelSize, int place);

    // Changes when pages were given up because there were too many: earlier answers no longer hold. The pages
    // themselves last until that happens again, since triangles may still wait to be drawn with them.
    int Edition() const { return edition; }

private:
    struct Key {
        const void* font;
        std::uint32_t glyph;
        std::uint32_t size; // in 64ths of a pixel
        std::uint8_t place;
        std::uint8_t changes;

        bool operator==(const Key&) const = default;
    };
    struct KeyHash {
        std::size_t operator()(const Key& key) const;
    };

    AtlasGlyph Draw(const Face& face, const Key& key);
    // Finds room on the newest page, or on another one.
    glm::ivec2 Reserve(glm::ivec2 size);

    std::unordered_map<Key, AtlasGlyph, KeyHash> glyphs;
    std::vector<Ref<Texture>> pages;
    std::vector<Ref<Texture>> earlierPages;
    glm::ivec2 next{0};
    int rowHeight = 0;
    int edition = 1;
};
