#pragma once

#include "saves/SaveData.h"

#include <string>
#include <vector>

// Carries the state of the story between the dialogue runtime and saves: variables as one text, changed
// fields one by one.
class StoryState {
public:
    // Empty when the runtime has lost its variables.
    static std::string CaptureVariables();
    // As a campaign begins with them. The live ones stay.
    static std::string InitialVariables();
    // In which story and turn the player is, and when.
    static void NotePlace(SaveData& record);
    static int TurnNo(); // -1 in the main menu

    // Variables that the text doesn't hold take their initial values; an empty text changes none. The word
    // "empty" among the values becomes an empty text. Fails with std::runtime_error where the variables can't
    // be read: then nothing has changed.
    static void Apply(const std::string& variables, std::vector<EntityUpdate>& entityUpdates);
};
