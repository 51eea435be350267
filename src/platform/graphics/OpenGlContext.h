#pragma once

// Says whether things made on the graphics card are still there: closing the window takes all of them. Some
// cards lose what was drawn, and only that, while the machine sleeps.
class OpenGlContext {
public:
    static int Number() { return number; }
    // Another number than at the time of a drawing: it has to be drawn again.
    static int Drawings() { return drawings; }
    static void LoseDrawings() { ++drawings; }
    static void Begin() { isOpen = true; }
    static void End() {
        isOpen = false;
        ++number;
        LoseDrawings();
    }
    static bool IsStill(int earlier) { return isOpen && number == earlier; }

private:
    static inline int number = 1;
    static inline int drawings = 1;
    static inline bool isOpen = false;
};
