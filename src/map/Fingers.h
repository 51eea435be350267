#pragma once

// Two fingers on the screen, which change how near the map is.
class Fingers {
public:
    static bool ArePinching();
    // In this frame: 1 when they came together, -1 when they moved apart.
    static float PinchStep();
};
