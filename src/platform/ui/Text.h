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
    Text();

    // With its tags, as it was set.
    const std::string& GetText() const { return layout.Markup(); }
    void SetText(std::string markup);
    // Without tags, as it is read.
    const std::string& VisibleText() const { return layout.VisibleText(); }

    const TextStyle& Style() const { return layout.Style(); }
    const Font& GetFont() const;
    void SetFont(const Font* font);
    // As it was asked for.
    float FontSize() const { return fontSize; }
    void SetFontSize(float size);
    // To fit a line into its place: times the size that it would have.
    void Shrink(float factor);
    // No text on the screen is smaller than that; 0 is no limit.
    static void SetSmallestSize(float points);
    static void KeepAllReadable(); // called by the frame loop
    TextStyle::Alignment Alignment() const { return layout.Style().alignment; }
    void SetAlignment(TextStyle::Alignment alignment) { Change(&TextStyle::alignment, alignment); }
    bool Wraps() const { return layout.Style().wraps; }
    void SetWraps(bool value) { Change(&TextStyle::wraps, value); }
    // Otherwise tags show as they are written.
    bool HasTags() const { return layout.Style().hasTags; }
    void SetTags(bool value) { Change(&TextStyle::hasTags, value); }
    void SetColor(const Color& value) override;

    // In the order of the text, right after it was set. Their rectangles are counted from TextOrigin.
    const std::vector<TextLink>& Links() const;
    // The index of the link at a point of the screen, or -1.
    int LinkAt(glm::vec2 screenPoint) const;

    // Characters as readers see them. Nothing moves while they are revealed.
    int CharacterCount() const { return layout.ClusterCount(); }
    float RevealedCharacters() const { return layout.Revealed(); }
    void Reveal(float characters) { layout.Reveal(characters); }

    Event<> onTextChanged; // silent when the same text is set again

    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    Rectangle DrawnArea() const override;
    void Draw(Renderer& renderer, const Brush& brush) const override;

    // The upper left corner of the lines, in the rectangle's own space.
    glm::vec2 TextOrigin() const;
    // The caret's place in the rectangle's own space, and the character whose caret is nearest to a point of
    // it.
    Rectangle CaretAt(int character) const;
    int CharacterNear(glm::vec2 point) const;

protected:
    void OnSwitchedOn() override;

private:
    template <typename Value>
    void Change(Value TextStyle::*part, Value value) {
        if (layout.Style().*part == value)
            return;
        TextStyle style = layout.Style();
        style.*part = value;
        layout.SetStyle(style);
        AskForRoom();
    }
    void AskForRoom();
    void KeepReadable();
    glm::vec2 OriginIn(const Rectangle& area) const;

    // For scene files.
    std::string FontFamily() const;
    void SetFontFamily(std::string family);
    std::string FontStyle() const;
    void SetFontStyle(std::string style);
    float LineHeight() const { return layout.Style().lineHeight; }
    void SetLineHeight(float value) { Change(&TextStyle::lineHeight, value); }
    float Spacing() const { return layout.Style().spacing; }
    void SetSpacing(float value) { Change(&TextStyle::spacing, value); }
    float ParagraphIndent() const { return layout.Style().paragraphIndent; }
    void SetParagraphIndent(float value) { Change(&TextStyle::paragraphIndent, value); }

    mutable TextLayout layout; // its width follows the rectangle
    VerticalAlignment verticalAlignment = VerticalAlignment::Top;
    std::string fontStyle = "Regular";
    float fontSize = TextStyle().size;
    float shrinking = 1.0f;
};
