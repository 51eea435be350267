#pragma once

#include <utility>

// How a change is spread over its time.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    OutBack, // runs a little past its end and returns
};

// From 0 to 1 for a time from 0 to 1.
float ApplyEase(Ease ease, float time);

template <typename T>
struct EnumNames;
template <>
struct EnumNames<Ease> {
    static constexpr std::pair<const char*, Ease> names[] = {
        {"linear", Ease::Linear},         {"inSine", Ease::InSine},   {"outSine", Ease::OutSine},
        {"inOutSine", Ease::InOutSine},   {"inQuad", Ease::InQuad},   {"outQuad", Ease::OutQuad},
        {"inOutQuad", Ease::InOutQuad},   {"inCubic", Ease::InCubic}, {"outCubic", Ease::OutCubic},
        {"inOutCubic", Ease::InOutCubic}, {"outBack", Ease::OutBack},
    };
};
