#include "platform/dialogue/StoryMistake.h"

#include "platform/scene/Texts.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <iterator>
#include <numeric>
#include <tuple>
#include <utility>

namespace {

// Counted from 1, in letters and not in bytes.
struct Place {
    std::size_t line = 1;
    std::size_t column = 1;
    std::string text; // the whole line, with blanks for tabs
};

Place PlaceOf(const std::string& path, std::size_t offset) {
    std::ifstream file(path, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), std::istreambuf_iterator<char>());
    const auto at = text.begin() + static_cast<std::ptrdiff_t>(std::min(offset, text.size()));
    const auto start = std::find(std::make_reverse_iterator(at), text.rend(), '\n').base();
    Place place;
    place.line += static_cast<std::size_t>(std::count(text.begin(), start, '\n'));
    place.column += static_cast<std::size_t>(std::count_if(start, at, BeginsCharacter));
    place.text.assign(start, std::find(at, text.end(), '\n'));
    std::replace_if(
        place.text.begin(), place.text.end(), [](unsigned char byte) { return byte < ' '; }, ' ');
    return place;
}

std::string Join(const std::vector<StoryMistake>& mistakes) {
    std::string joined;
    for (const StoryMistake& mistake : mistakes)
        joined += (joined.empty() ? "" : "\n") + mistake.Text();
    return joined;
}

std::vector<StoryMistake> Sorted(std::vector<StoryMistake> mistakes) {
    std::stable_sort(mistakes.begin(), mistakes.end(), [](const StoryMistake& a, const StoryMistake& b) {
        return std::tie(a.path, a.offset) < std::tie(b.path, b.offset);
    });
    return mistakes;
}

// How many letters must be changed, added or left out.
std::size_t Distance(std::string_view one, std::string_view other) {
    std::vector<std::size_t> row(other.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < one.size(); ++i) {
        std::size_t diagonal = std::exchange(row[0], i + 1);
        for (std::size_t j = 0; j < other.size(); ++j) {
            const bool isSame = std::tolower(static_cast<unsigned char>(one[i])) ==
                                std::tolower(static_cast<unsigned char>(other[j]));
            diagonal = std::exchange(row[j + 1], std::min({row[j] + 1, row[j + 1] + 1, diagonal + !isSame}));
        }
    }
    return row.back();
}

// "Gold" or "State.Gold" for "Treasury.Gold".
bool DiffersInSet(std::string_view name, std::string_view candidate) {
    const std::size_t dot = candidate.rfind('.');
    return dot != std::string_view::npos && candidate.substr(dot + 1) == name.substr(name.rfind('.') + 1);
}

} // namespace

std::string StoryMistake::Text() const {
    const Place place = PlaceOf(path, offset);
    return path + ':' + std::to_string(place.line) + ':' + std::to_string(place.column) + ": " + message;
}

std::string StoryMistake::TextWithLine() const {
    constexpr std::size_t widest = 110;
    Place place = PlaceOf(path, offset);
    std::string text =
        path + ':' + std::to_string(place.line) + ':' + std::to_string(place.column) + ": " + message + '\n';

    // A long line is shown around the place.
    const std::size_t indent = place.text.find_first_not_of(' ');
    std::size_t from = std::min(indent, place.column - 1);
    if (place.column - from > widest - 30)
        from = place.column - 30;
    const auto letterAt = [&](std::size_t letter) {
        std::size_t at = 0;
        for (; at < place.text.size(); ++at)
            if (BeginsCharacter(place.text[at]) && letter-- == 0)
                break;
        return at;
    };
    const std::size_t begin = letterAt(from);
    const std::size_t end = letterAt(from + widest);
    return text + "        " + place.text.substr(begin, end - begin) + "\n        " +
           std::string(place.column - 1 - from, ' ') + "^\n";
}

StoryError::StoryError(std::vector<StoryMistake> found)
    : std::runtime_error(Join(Sorted(found))), mistakes(Sorted(std::move(found))) {}

bool BeginsWithCurlyQuote(std::string_view text) {
    return text.size() > 2 && text.starts_with("\xE2\x80") && text[2] >= '\x98' && text[2] <= '\x9E';
}

std::string Suggestion(std::string_view name, const std::vector<std::string_view>& known,
                       std::size_t mostListed) {
    std::string_view nearest;
    const std::size_t mostSlips = name.size() < 4 ? 1 : std::max<std::size_t>(name.size() / 4, 2);
    std::size_t distance = mostSlips + 1;
    for (const std::string_view candidate : known) {
        if (DiffersInSet(name, candidate) && distance > 2) {
            distance = 2;
            nearest = candidate;
        }
        const std::size_t longer = std::max(candidate.size(), name.size());
        if (longer - std::min(candidate.size(), name.size()) >= distance)
            continue;
        if (const std::size_t found = Distance(name, candidate); found < distance) {
            distance = found;
            nearest = candidate;
        }
    }
    if (!nearest.empty())
        return "; did you mean \"" + std::string(nearest) + "\"?";
    std::string list;
    for (std::size_t i = 0; i < std::min(known.size(), mostListed); ++i)
        list += (i == 0 ? "; there is \"" : ", \"") + std::string(known[i]) + '"';
    return known.size() > mostListed ? list + " and more" : list;
}
