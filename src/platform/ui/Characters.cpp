#include "platform/ui/Characters.h"

#include "platform/scene/Texts.h"

#include <utf8proc.h>

#include <algorithm>
#include <cstdlib>
#include <memory>

std::vector<std::size_t> CharacterStarts(std::string_view text) {
    std::vector<std::size_t> starts;
    utf8proc_int32_t last = 0;
    utf8proc_int32_t state = 0;
    for (std::size_t at = 0; at < text.size();) {
        utf8proc_int32_t character = 0;
        const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data() + at);
        const utf8proc_ssize_t length =
            utf8proc_iterate(bytes, static_cast<utf8proc_ssize_t>(text.size() - at), &character);
        if (starts.empty() || length <= 0 || utf8proc_grapheme_break_stateful(last, character, &state))
            starts.push_back(at);
        last = character;
        at += length > 0 ? static_cast<std::size_t>(length) : 1;
    }
    starts.push_back(text.size());
    return starts;
}

std::size_t TextUnitCount(std::string_view text) {
    const auto takesTwo = [](char byte) { return static_cast<unsigned char>(byte) >= 0xF0; };
    return CharacterCount(text) + static_cast<std::size_t>(std::ranges::count_if(text, takesTwo));
}

bool HasSomethingToSee(std::string_view text) {
    constexpr utf8proc_int32_t blankBraille = 0x2800;
    while (!text.empty()) {
        utf8proc_int32_t character = 0;
        const auto length = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                                             static_cast<utf8proc_ssize_t>(text.size()), &character);
        if (length <= 0)
            return true; // it is shown as a sign of its own
        const utf8proc_property_t& property = *utf8proc_get_property(character);
        const bool isBlank = property.category >= UTF8PROC_CATEGORY_ZS;
        const bool isMark =
            property.category >= UTF8PROC_CATEGORY_MN && property.category <= UTF8PROC_CATEGORY_ME;
        if (!isBlank && !isMark && !property.ignorable && character != blankBraille)
            return true;
        text.remove_prefix(static_cast<std::size_t>(length));
    }
    return false;
}

std::string CharacterText(char32_t character) {
    utf8proc_uint8_t bytes[4];
    const utf8proc_ssize_t length = utf8proc_encode_char(static_cast<utf8proc_int32_t>(character), bytes);
    return {reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(length)};
}

std::string WithoutCase(std::string_view text) {
    const auto options = static_cast<utf8proc_option_t>(UTF8PROC_STABLE | UTF8PROC_DECOMPOSE |
                                                        UTF8PROC_CASEFOLD | UTF8PROC_STRIPMARK);
    utf8proc_uint8_t* folded = nullptr;
    const utf8proc_ssize_t length =
        utf8proc_map(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                     static_cast<utf8proc_ssize_t>(text.size()), &folded, options);
    const std::unique_ptr<utf8proc_uint8_t, decltype(&std::free)> owned(folded, &std::free);
    if (length < 0)
        return std::string(text); // no valid UTF-8
    return {reinterpret_cast<const char*>(folded), static_cast<std::size_t>(length)};
}
