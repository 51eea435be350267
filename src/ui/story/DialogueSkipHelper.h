#pragma once

// Remembers which lines the player has read, so that they can be skipped. None are kept yet.
class DialogueSkipHelper {
public:
    static void Initialize();
    static void SaveIfNeeded();
};
