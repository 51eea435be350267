#pragma once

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
