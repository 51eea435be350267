/*
 * Takes a marked-up string apart into plain UTF-8 text and a list of spans that say from which
 * byte on a format holds. Where tags are wanted, the constructor offers each '<' or '{' it meets
 * to ReadTag, and what turns out to be no tag goes into the text as letters. Tags change the
 * running format or its depth counters. UseFormat then records the outcome at the present end of
 * the text, so it has to run after the change and before the next letters are added.
 */
#include "platform/graphics/TextMarkup.h"

#include "platform/graphics/HtmlColor.h"
#include "platform/scene/Texts.h"

#include <utf8proc.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

// ReadTag looks no further than this for the '>'. A '<' without one in reach stays in the text.
constexpr std::size_t longestTag = 2100; // a link may hold a whole web address
constexpr float shoutFactor = 1.12f;

// "12" and "12px" give 12 units, "1.5em" gives 1.5 ems and "50%" a share of 0.5. The "e" of "em"
// isn't taken for an exponent, since no digits follow it. Other units and infinite numbers give
// nothing, which leaves the tag in the text.
std::optional<TextFormat::Length> ReadLength(std::string_view text) {
    float number = 0.0f;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || !std::isfinite(number))
        return std::nullopt;
    const std::string_view unit(end, static_cast<std::size_t>(text.data() + text.size() - end));
    if (unit.empty() || unit == "px")
        return TextFormat::Length{.units = number};
    if (unit == "em")
        return TextFormat::Length{.ems = number};
    if (unit == "%")
        return TextFormat::Length{.share = number / 100.0f};
    return std::nullopt;
}

// Takes off a matching pair only; a single mark or two different ones stay.
std::string_view Unquote(std::string_view value) {
    if (value.size() >= 2 && value.front() == value.back() && (value.front() == '"' || value.front() == '\''))
        return value.substr(1, value.size() - 2);
    return value;
}

} // namespace

TextMarkup::TextMarkup(std::string_view markup, bool hasTags) {
    text.reserve(markup.size());
    // UseFormat looks at the last span, so there has to be one before the first tag.
    spans.push_back({0, now});
    while (!markup.empty()) {
        if (hasTags && (markup.front() == '<' || markup.front() == '{'))
            if (const std::size_t length = ReadTag(markup)) {
                markup.remove_prefix(length);
                continue;
            }
        // The search starts at 1 so that a '<' that was no tag is taken along as a letter; from 0
        // the loop would stand still. "a < b" goes in as "a " and "< b".
        const std::size_t end = hasTags ? markup.find_first_of("<{", 1) : std::string_view::npos;
        AddCharacters(markup.substr(0, end));
        markup.remove_prefix(std::min(end, markup.size()));
    }
}

void TextMarkup::AddCharacters(std::string_view characters) {
    const auto* at = reinterpret_cast<const utf8proc_uint8_t*>(characters.data());
    auto left = static_cast<utf8proc_ssize_t>(characters.size());
    while (left > 0) {
        const bool isPlain = *at >= 0x20 && *at < 0x7F && uppercaseDepth == 0;
        utf8proc_int32_t character = *at;
        utf8proc_ssize_t length = 1;
        if (isPlain) {
            text += static_cast<char>(character);
        } else {
            length = utf8proc_iterate(at, left, &character);
            // A broken sequence becomes U+FFFD and only one byte is passed over, so the text stays
            // valid and reading goes on right behind it.
            AddCharacter(length > 0 ? character : 0xFFFD);
            length = std::max<utf8proc_ssize_t>(length, 1);
        }
        at += length;
        left -= length;
    }
}

void TextMarkup::AddCharacter(int character) {
    if (character == '\t')
        character = ' ';
    if ((character < 0x20 && character != '\n') || character == 0x7F)
        return;
    if (uppercaseDepth > 0)
        character = utf8proc_toupper(character);
    utf8proc_uint8_t bytes[4];
    const utf8proc_ssize_t length = utf8proc_encode_char(character, bytes);
    text.append(reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(length));
}

void TextMarkup::UseFormat() {
    now.isBold = boldDepth + shoutDepth > 0;
    now.isItalic = italicDepth > 0;
    now.isUnderlined = underlineDepth > 0;
    // Without letters since the last span its format is replaced, so "<b><i>x" makes one span, not
    // three. Neighbours may end up equal this way, as in "a<b></b>c".
    if (spans.back().begin == text.size())
        spans.back().format = now;
    else if (spans.back().format != now)
        spans.push_back({text.size(), now});
}

// Answers the tag's length, or 0 when this is no tag.
std::size_t TextMarkup::ReadTag(std::string_view rest) {
    for (const auto& [mark, isFadingIn] : {std::pair("{fade}", true), std::pair("{/fade}", false)})
        if (rest.starts_with(mark)) {
            now.isFadingIn = isFadingIn;
            UseFormat();
            return std::string_view(mark).size();
        }
    if (rest.front() != '<')
        return 0;
    const std::size_t end = rest.substr(0, longestTag).find('>');
    if (end == std::string_view::npos)
        return 0;
    const std::string_view inside = rest.substr(1, end - 1);
    const bool isClosing = inside.starts_with('/');
    // "size=20" splits into "size" and "20", and "sprite name=x" at the blank. A closing tag is
    // taken whole, so "</b >" is unknown.
    const std::size_t nameEnd = inside.find_first_of("= ");
    const std::string name =
        Lowered(inside.substr(isClosing ? 1 : 0, isClosing ? std::string_view::npos : nameEnd));
    const std::string_view value =
        nameEnd == std::string_view::npos ? std::string_view() : inside.substr(nameEnd + 1);
    const bool isKnown = isClosing ? RunClosingTag(name) : RunTag(name, value);
    if (!isKnown)
        return 0;
    UseFormat();
    return end + 1;
}

bool TextMarkup::RunTag(std::string_view name, std::string_view value) {
    if (value.empty())
        return RunPlainTag(name);
    // This comes before the quotes are taken off, since here they stand around the name behind
    // "name=" and not around the whole value.
    if (name == "sprite")
        return RunSprite(value);
    value = Unquote(value);
    if (name == "link") {
        links.emplace_back(value);
        openLinks.Open(now.link, static_cast<int>(links.size()) - 1);
        return true;
    }
    if (name == "color") {
        const std::optional<Color> color = ReadHtmlColor(value);
        if (color)
            colors.Open(now.color, color);
        return color.has_value();
    }
    // The digits are put behind a black colour so that the colour reader can take them as its
    // alpha. Nothing is remembered for a closing tag: the value holds until the next alpha tag,
    // and "</alpha>" is accepted without effect.
    if (name == "alpha") {
        const std::optional<Color> color =
            Color::FromHex("000000" + std::string(value.substr(value.starts_with('#'))));
        if (color)
            now.alpha = color->a;
        return color.has_value();
    }
    const std::optional<TextFormat::Length> length = ReadLength(value);
    return length && RunLengthTag(name, *length);
}

// The shout depth is counted within the condition. A second shout inside the first therefore falls
// through to the last branch, which still knows the tag but leaves the factor at 1.12.
bool TextMarkup::RunPlainTag(std::string_view name) {
    if (name == "br")
        text += '\n';
    else if (name == "b")
        ++boldDepth;
    else if (name == "i")
        ++italicDepth;
    else if (name == "u")
        ++underlineDepth;
    else if (name == "uppercase")
        ++uppercaseDepth;
    else if (name == "shout" && shoutDepth++ == 0)
        sizeFactors.Open(now.sizeFactor, now.sizeFactor * shoutFactor);
    else
        return name == "shout";
    return true;
}

bool TextMarkup::RunLengthTag(std::string_view name, const TextFormat::Length& length) {
    if (name == "size") {
        // Both stacks are pushed whatever the unit, because the closing tag takes one value from
        // each. "<size=20>" sets the size and keeps the factor; "<size=150%>" keeps the size and
        // sets the factor to 1.5, in place of the earlier factor and not multiplied with it.
        sizes.Open(now.size, length.units > 0.0f ? length.units : now.size);
        sizeFactors.Open(now.sizeFactor, length.units > 0.0f ? now.sizeFactor : length.ems + length.share);
    } else if (name == "voffset") {
        raises.Open(now.raised, length);
    } else if (name == "margin") {
        margins.Open(now.margin, length);
    } else if (name == "indent") {
        indents.Open(now.indent, length);
    } else {
        return false;
    }
    return true;
}

bool TextMarkup::RunClosingTag(std::string_view name) {
    // Stopping at 0 keeps a stray closing tag from cancelling a later opening one.
    const auto close = [](int& depth) { depth = std::max(0, depth - 1); };
    if (name == "b")
        close(boldDepth);
    else if (name == "i")
        close(italicDepth);
    else if (name == "u")
        close(underlineDepth);
    else if (name == "uppercase")
        close(uppercaseDepth);
    else if (name == "shout") {
        // Only the outermost shout pushed a factor, so only its end takes one back. This is asked
        // before the depth drops, and a stray "</shout>" leaves the stack alone that it shares
        // with the size tags.
        if (shoutDepth == 1)
            sizeFactors.Close(now.sizeFactor);
        close(shoutDepth);
    } else if (name == "link")
        openLinks.Close(now.link);
    else if (name == "color")
        colors.Close(now.color);
    else if (name == "size") {
        sizes.Close(now.size);
        sizeFactors.Close(now.sizeFactor);
    } else if (name == "voffset")
        raises.Close(now.raised);
    else if (name == "margin")
        margins.Close(now.margin);
    else if (name == "indent")
        indents.Close(now.indent);
    else
        return name == "alpha";
    return true;
}

bool TextMarkup::RunSprite(std::string_view value) {
    constexpr std::string_view key = "name=";
    if (!value.starts_with(key))
        return false;
    sprites.emplace_back(Unquote(value.substr(key.size())));
    now.sprite = static_cast<int>(sprites.size()) - 1;
    // The picture's mark gets a span of its own. Once the index is back at -1, the UseFormat at
    // the end of ReadTag begins another span behind the mark.
    UseFormat();
    text += pictureMark;
    now.sprite = -1;
    return true;
}
