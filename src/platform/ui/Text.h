#pragma once

#include "platform/graphics/TextLayout.h"
#include "platform/scene/Event.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Measured.h"

// A text with tags in an interface rectangle: wrapped to its width and drawn in full or in part.
class Text : public Graphic, public Measured {
public:
    enum class VerticalAlignment { Top, Middle, Bottom };

    static void Describe(Description<Text>& description);

    // With its tags, as it was set.
    const std::string& GetText() const { return layout.Markup(); }
    void SetText(std::string markup);
    // Without tags, as it is read.
    const std::string& VisibleText() const { return layout.VisibleText(); }

    const Font& GetFont() const;
    void SetFont(const Font* font);
    float FontSize() const { return layout.Style().size; }
    void SetFontSize(float size);
    TextStyle::Alignment Alignment() const { return layout.Style().alignment; }
    void SetAlignment(TextStyle::Alignment alignment);
    void SetVerticalAlignment(VerticalAlignment alignment);
    void SetColor(const Color& value) override;

    // In the order of the text, right after it was set; their rectangles are in this rectangle's own space.
    const std::vector<TextLink>& Links() const { return layout.Links(); }
    // The index of the link at a point of the screen, or -1.
    int LinkAt(glm::vec2 screenPoint) const;

    // Characters as readers see them. Nothing moves while they are revealed.
    int CharacterCount() const { return layout.ClusterCount(); }
    float RevealedCharacters() const { return layout.Revealed(); }
    void Reveal(float characters) { layout.Reveal(characters); }

    Event<> onTextChanged; // silent when the same text is set again

    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void Draw(Renderer& renderer, const Brush& brush) const override;

    // The upper left corner of the lines, in the rectangle's own space.
    glm::vec2 TextOrigin() const;
    // The caret's place in the rectangle's own space, and the character whose caret is nearest to a point of
    // it.
    Rectangle CaretAt(int character) const;
    int CharacterNear(glm::vec2 point) const;

private:
    void ChangeStyle(const TextStyle& style);

    mutable TextLayout layout; // its width follows the rectangle
    VerticalAlignment verticalAlignment = VerticalAlignment::Top;
    std::string fontFamily;
    std::string fontStyle;
};
