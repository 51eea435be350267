#include "util/DateTimeFormats.h"

#include <array>
#include <charconv>
#include <map>

namespace {

constexpr std::array months = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                               "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

struct TimeParts {
    explicit TimeParts(LocalTime time)
        : date(std::chrono::floor<std::chrono::days>(time)),
          clock(time - std::chrono::floor<std::chrono::days>(time)) {}

    std::chrono::year_month_day date;
    std::chrono::hh_mm_ss<std::chrono::milliseconds> clock;
};

std::string Padded(int number, std::size_t width) {
    std::string digits = std::to_string(number);
    return digits.size() < width ? std::string(width - digits.size(), '0') + digits : digits;
}

bool IsPart(char letter) {
    return std::string_view("dMyHhmst").find(letter) != std::string_view::npos;
}

std::string FormatPart(const TimeParts& parts, char letter, std::size_t width) {
    const int hour = static_cast<int>(parts.clock.hours().count());
    switch (letter) {
    case 'd':
        return Padded(static_cast<int>(static_cast<unsigned>(parts.date.day())), width);
    case 'M': {
        const unsigned month = static_cast<unsigned>(parts.date.month());
        return width == 3 ? months[month - 1] : Padded(static_cast<int>(month), width);
    }
    case 'y':
        return Padded(static_cast<int>(parts.date.year()), width);
    case 'H':
        return Padded(hour, width);
    case 'h':
        return Padded(hour % 12 == 0 ? 12 : hour % 12, width);
    case 'm':
        return Padded(static_cast<int>(parts.clock.minutes().count()), width);
    case 's':
        return Padded(static_cast<int>(parts.clock.seconds().count()), width);
    default:
        return hour < 12 ? "AM" : "PM";
    }
}

// The afternoon counts twelve hours.
std::optional<int> ReadPart(std::string_view text, char letter) {
    if (letter == 't')
        return text == "AM" ? std::optional(0) : text == "PM" ? std::optional(12) : std::nullopt;
    if (text.find_first_not_of("0123456789") != std::string_view::npos)
        return std::nullopt;
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

std::size_t LengthOfRun(std::string_view format, std::size_t start) {
    const std::size_t end = format.find_first_not_of(format[start], start);
    return (end == std::string_view::npos ? format.size() : end) - start;
}

} // namespace

std::string DateTimeFormats::Format(LocalTime time, std::string_view format) {
    const TimeParts parts(time);
    std::string text;
    for (std::size_t at = 0; at < format.size();) {
        const std::size_t length = LengthOfRun(format, at);
        text += IsPart(format[at]) ? FormatPart(parts, format[at], length)
                                   : std::string(format.substr(at, length));
        at += length;
    }
    return text;
}

std::optional<LocalTime> DateTimeFormats::Parse(std::string_view text, std::string_view format) {
    if (text.size() != format.size())
        return std::nullopt;
    std::map<char, int> numbers; // by the letter that stands for them
    for (std::size_t at = 0; at < format.size();) {
        const std::size_t length = LengthOfRun(format, at);
        const std::string_view found = text.substr(at, length);
        if (IsPart(format[at])) {
            const std::optional<int> number = ReadPart(found, format[at]);
            if (!number)
                return std::nullopt;
            numbers[format[at]] = *number;
        } else if (found != format.substr(at, length)) {
            return std::nullopt;
        }
        at += length;
    }
    const std::chrono::year_month_day date{std::chrono::year(numbers['y']),
                                           std::chrono::month(static_cast<unsigned>(numbers['M'])),
                                           std::chrono::day(static_cast<unsigned>(numbers['d']))};
    const int hour = numbers['H'] + numbers['h'] % 12 + numbers['t'];
    if (!date.ok() || hour > 23 || numbers['h'] > 12 || numbers['m'] > 59 || numbers['s'] > 59)
        return std::nullopt;
    return LocalTime(std::chrono::local_days(date)) + std::chrono::hours(hour) +
           std::chrono::minutes(numbers['m']) + std::chrono::seconds(numbers['s']);
}

std::string DateTimeFormats::ToFriendlyFormat(LocalTime time) {
    return Format(time, FriendlyDateTimeFormat);
}
