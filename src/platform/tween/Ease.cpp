#include "platform/tween/Ease.h"

#include <cmath>
#include <numbers>

// The second half mirrors the first.
template <typename In>
static float InOut(float time, In in) {
    return time < 0.5f ? in(time * 2.0f) / 2.0f : 1.0f - in((1.0f - time) * 2.0f) / 2.0f;
}

static float Square(float time) {
    return time * time;
}

static float Cube(float time) {
    return time * time * time;
}

static float Sine(float time) {
    return 1.0f - std::cos(time * std::numbers::pi_v<float> / 2.0f);
}

static float Back(float time) {
    constexpr float overshoot = 1.70158f;
    return time * time * ((overshoot + 1.0f) * time - overshoot);
}

float ApplyEase(Ease ease, float time) {
    switch (ease) {
    case Ease::Linear:
        return time;
    case Ease::InSine:
        return Sine(time);
    case Ease::OutSine:
        return 1.0f - Sine(1.0f - time);
    case Ease::InOutSine:
        return InOut(time, Sine);
    case Ease::InQuad:
        return Square(time);
    case Ease::OutQuad:
        return 1.0f - Square(1.0f - time);
    case Ease::InOutQuad:
        return InOut(time, Square);
    case Ease::InCubic:
        return Cube(time);
    case Ease::OutCubic:
        return 1.0f - Cube(1.0f - time);
    case Ease::InOutCubic:
        return InOut(time, Cube);
    case Ease::OutBack:
        return 1.0f - Back(1.0f - time);
    }
    return time;
}
