#pragma once

#include "platform/graphics/Color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the tags around a stretch of text ask for.
struct TextFormat {
    // A length in the text's own units, in heights of its letters, or in shares of the width.
    struct Length {
        float units = 0.0f;
        float ems = 0.0f;
        float share = 0.0f;

        float In(float size, float width) const { return units + ems * size + share * width; }
        bool operator==(const Length&) const = default;
    };

    bool isBold = false;
    bool isItalic = false;
    bool isUnderlined = false;
    bool isFadingIn = false;
    float size = 0.0f; // 0 takes the style's
    float sizeFactor = 1.0f;
    std::optional<Color> color; // none takes the style's
    float alpha = 1.0f;
    Length raised;
    Length margin; // on both sides
    Length indent;
    int link = -1;
    int sprite = -1;

    float SizeIn(float styleSize) const { return (size > 0.0f ? size : styleSize) * sizeFactor; }
    bool operator==(const TextFormat&) const = default;
};

// A text taken apart into its letters and what its tags say of them.
//
// Unknown tags stay in the text. Tags may stay open, and may be closed in another order than opened.
class TextMarkup {
public:
    // Stands in the text for a picture.
    static constexpr std::string_view pictureMark = "\uFFFC";

    struct Span {
        std::size_t begin; // in bytes; it ends where the next one begins
        TextFormat format;
    };

    TextMarkup() = default;
    TextMarkup(std::string_view markup, bool hasTags);

    std::string text; // valid UTF-8; its only control character is the line feed
    std::vector<Span> spans;
    std::vector<std::string> links;   // their ids
    std::vector<std::string> sprites; // their names

private:
    // A property of the format with the values that closing tags bring back.
    template <typename T>
    struct Nested {
        std::vector<T> earlier;
        void Open(T& value, const T& inside) {
            earlier.push_back(value);
            value = inside;
        }
        void Close(T& value) {
            if (earlier.empty())
                return;
            value = earlier.back();
            earlier.pop_back();
        }
    };

    std::size_t ReadTag(std::string_view rest);
    // Each answers whether there is such a tag.
    bool RunTag(std::string_view name, std::string_view value);
    bool RunPlainTag(std::string_view name);
    bool RunLengthTag(std::string_view name, const TextFormat::Length& length);
    bool RunClosingTag(std::string_view name);
    bool RunSprite(std::string_view name);
    void AddCharacters(std::string_view characters);
    void AddCharacter(int character);
    void UseFormat();

    TextFormat now;
    int boldDepth = 0;
    int italicDepth = 0;
    int underlineDepth = 0;
    int uppercaseDepth = 0;
    int shoutDepth = 0;
    Nested<float> sizes;
    Nested<float> sizeFactors;
    Nested<std::optional<Color>> colors;
    Nested<TextFormat::Length> raises;
    Nested<TextFormat::Length> margins;
    Nested<TextFormat::Length> indents;
    Nested<int> openLinks;
};
