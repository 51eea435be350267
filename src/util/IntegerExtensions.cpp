#include "util/IntegerExtensions.h"

std::string IntegerExtensions::DisplayWithSuffix(int num) {
    const std::string digits = std::to_string(num);
    for (const char* th : {"11", "12", "13"})
        if (digits.ends_with(th))
            return digits + "th";
    switch (digits.back()) {
    case '1':
        return digits + "st";
    case '2':
        return digits + "nd";
    case '3':
        return digits + "rd";
    default:
        return digits + "th";
    }
}
