#pragma once

#include "platform/scene/Time.h"

#include <optional>
#include <string_view>

// From the times that documents keep to those that the player's clock shows.
class TimestampExtensions {
public:
    static LocalTime ToLocalTime(UtcTime time);
    // None for a text that is no whole number of seconds since 1970, or one that no calendar has.
    static std::optional<LocalTime> ToLocalTime(std::string_view unixSeconds);
};
