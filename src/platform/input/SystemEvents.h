#pragma once

// Hears what the operating system tells the program: devices, the window's focus, the wish to quit.
class SystemEvents {
public:
    // Passes on what has come since the last frame. Without a window there is nothing to hear.
    static void Read();
};
