#pragma once

// Says whether things made on the graphics card are still there: closing the window takes all of them.
class OpenGlContext {
public:
    static int Number() { return number; }
    static void Begin() { isOpen = true; }
    static void End() {
        isOpen = false;
        ++number;
    }
    static bool IsStill(int earlier) { return isOpen && number == earlier; }

private:
    static inline int number = 1;
    static inline bool isOpen = false;
};
