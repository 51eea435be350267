#pragma once

class DialogueDatabase;

// The story in assets/story/, read as the game reads it.
class KastmoorStory {
public:
    // Gives everything its beginning again. The files are read once for all tests.
    static void Load();
    static const DialogueDatabase& Database();
};
