#pragma once

// The time by which things move that only decorate, such as supplies that flow.
//
// A picture that stands still costs nothing. So this time goes in steps, between which the last picture can
// be used again, and rests while the player touches nothing. Nothing that matters may wait for it.
class DecorationTime {
public:
    static double Seconds();
    // Without steps, for what would be seen to jerk: each of its frames is drawn.
    static double SmoothSeconds();

    static void Advance(); // called by the frame loop
};
