#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Texture.h"

#include <glm/vec2.hpp>

#include <cstdint>
#include <vector>

class TextLines;
class TextMarkup;
struct ShapedText;
struct TextLine;
struct TextStyle;

// The triangles of a laid out text, in whole pixels of the screen, kept from one frame to the next.
class TextGeometry {
public:
    struct Source {
        const TextMarkup& markup;
        const ShapedText& shaped;
        const TextStyle& style;
        const std::vector<TextLine>& lines;
        const std::vector<glm::vec2>& pens;
        const std::vector<Ref<Texture>>& sprites;
        float revealed;
    };

    // Builds it again only when the scale has come to rest: a text that grows is stretched meanwhile.
    void Draw(const Source& source, Renderer& renderer, const Brush& brush);
    void Forget() { scale = 0.0f; }

private:
    struct Section {
        const Texture* texture;
        std::size_t first; // of the corners
    };

    void Build(const Source& source, float newScale);
    void AddGlyphs(const Source& source);
    void AddUnderlines(const Source& source);
    void AddQuad(const Texture* texture, const Rectangle& place, const Rectangle& coordinates,
                 std::uint32_t color);
    void Submit(Renderer& renderer, const Brush& brush) const;

    float scale = 0.0f;     // pixels a unit; 0 when nothing is built
    float lastScale = 0.0f; // asked for by the last drawing
    int atlasEdition = 0;
    std::vector<Vertex> corners;
    std::vector<Section> sections;
};
