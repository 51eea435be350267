#pragma once

#include "platform/scene/Time.h"

#include <optional>
#include <string>
#include <string_view>

// The forms in which the game writes dates and times, the same on every machine.
class DateTimeFormats {
public:
    static constexpr std::string_view SaveFileDateTimeFormat = "dd-MM-yyyy_HH-mm-ss";
    static constexpr std::string_view FriendlyDateTimeFormat = "MMM d, yyyy, h:mm tt";
    static constexpr std::string_view FriendlyDateFormat = "MMM d, yyyy";
    static constexpr std::string_view FriendlyTimeFormat = "h:mm tt";
    static constexpr std::string_view CollectionItemObtainedDateFormat = "dd/MM/yyyy hh:mm tt";
    static constexpr std::string_view DayFormat = "dd-MM-yyyy";
    static constexpr std::string_view SortableFormat = "yyyy-MM-ddTHH:mm:ss";

    // Runs of d, M, y, H, h, m, s and t stand for parts of the date; all else stands for itself.
    static std::string Format(LocalTime time, std::string_view format);
    // None when the text doesn't have that form or is no date. Only for formats whose parts are all written
    // with two letters or more.
    static std::optional<LocalTime> Parse(std::string_view text, std::string_view format);

    // "Mar 5, 2024, 2:07 PM"
    static std::string ToFriendlyFormat(LocalTime time);
};
