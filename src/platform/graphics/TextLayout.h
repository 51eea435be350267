#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/Rectangle.h"
#include "platform/graphics/Texture.h"

#include <limits>
#include <string>
#include <string_view>
#include <vector>

class Font;
class Renderer;
struct Brush;

// How a text is set before its tags say otherwise.
struct TextStyle {
    enum class Alignment { Left, Center, Right, Justified };

    const Font* font = nullptr; // none: the library's default
    float size = 25.0f;
    Color color{0.122f, 0.106f, 0.086f};
    Alignment alignment = Alignment::Left;
    float lineHeight = 0.0f; // times the size; 0 takes the font's own
    float spacing = 0.0f;    // added between characters, times the size
    // As books are set: paragraphs after the first begin that far in, times the size, and blank lines between
    // them take no room.
    float paragraphIndent = 0.0f;
    bool wraps = true;
    bool hasTags = true; // otherwise tags show as they are written

    bool operator==(const TextStyle&) const = default;
};

// A link in a text. One that runs over line breaks has a rectangle in each line.
struct TextLink {
    std::string id;
    std::string words; // as shown, without tags
    std::vector<Rectangle> rectangles;
};

// A text with tags, laid out once and drawn as often as wanted.
//
// It knows nothing of scene objects. Its space has Y up and begins at the top left corner, so lines
// lie at negative heights. All questions are answered for the latest text, style and width; work is
// only done again for what has changed.
class TextLayout {
public:
    static constexpr float showAll = std::numeric_limits<float>::infinity();

    TextLayout();
    ~TextLayout();
    TextLayout(TextLayout&&) noexcept;
    TextLayout& operator=(TextLayout&&) noexcept;

    void SetMarkup(std::string newMarkup);
    const std::string& Markup() const;
    void SetStyle(const TextStyle& newStyle);
    const TextStyle& Style() const;
    // The width that lines are wrapped and aligned in.
    void SetWidth(float newWidth);

    // What is read on the screen, without tags.
    const std::string& VisibleText() const;

    // The width of the longest line when nothing is wrapped.
    float PreferredWidth() const;
    float HeightFor(float width) const;
    float Height() const;
    int LineCount() const;

    // Characters as readers see them: an accent belongs to its letter.
    int ClusterCount() const;
    // Shows only the first ones, without moving any. A fraction shows the next one partly where the
    // text is marked to fade in, and so do the last few before it.
    void Reveal(float clusters);
    float Revealed() const;

    // In the order of the text, also while still hidden.
    const std::vector<TextLink>& Links() const;
    const TextLink* LinkAt(glm::vec2 point) const;

    // Where a caret before that cluster stands, and the cluster whose caret is nearest to a point.
    Rectangle CaretAt(int cluster) const;
    int ClusterNear(glm::vec2 point) const;

    // The brush's texture is not used. Letters are sharp whenever its place doesn't turn them.
    void Draw(Renderer& renderer, const Brush& brush) const;

    // Finds the picture of a <sprite>.
    static void SetSpriteSource(Ref<Texture> (*find)(std::string_view name));

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};
