#include "util/TimestampExtensions.h"

#include "platform/scene/Texts.h"

namespace {

constexpr long long latest = 253'402'300'799; // the end of the year 9999

} // namespace

LocalTime TimestampExtensions::ToLocalTime(UtcTime time) {
    return Time::ToLocal(time);
}

std::optional<LocalTime> TimestampExtensions::ToLocalTime(std::string_view unixSeconds) {
    const std::optional<long long> seconds = ParseNumber<long long>(unixSeconds);
    if (!seconds || *seconds < 0 || *seconds > latest)
        return std::nullopt;
    return ToLocalTime(UtcTime(std::chrono::seconds(*seconds)));
}
