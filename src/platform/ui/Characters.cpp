#include "platform/ui/Characters.h"

#include <utf8proc.h>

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
