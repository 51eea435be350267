#include "platform/graphics/HtmlColor.h"

#include <string>
#include <utility>

namespace {

constexpr std::pair<std::string_view, std::string_view> namedColors[] = {
    {"white", "FFFFFF"},  {"black", "000000"},  {"red", "FF0000"},    {"green", "008000"},
    {"blue", "0000FF"},   {"yellow", "FFEB04"}, {"grey", "808080"},   {"gray", "808080"},
    {"orange", "FFA500"}, {"purple", "800080"}, {"brown", "A52A2A"},  {"navy", "000080"},
    {"teal", "008080"},   {"maroon", "800000"}, {"silver", "C0C0C0"}, {"olive", "808000"},
};

} // namespace

std::optional<Color> ReadHtmlColor(std::string_view text) {
    for (const auto& [name, value] : namedColors)
        if (text == name)
            return Color::FromHex(value);
    const bool isShort = text.starts_with('#') && (text.size() == 4 || text.size() == 5);
    if (!isShort)
        return Color::FromHex(text);
    std::string whole;
    for (const char digit : text.substr(1))
        whole.append(2, digit);
    return Color::FromHex(whole);
}
