#pragma once

#include "saves/SaveFile.h"

// Asks which copy of a save the player keeps, when the one in the cloud was changed on another device.
class SaveConflictPrompt {
public:
    // Asks nothing and returns false if there are no two copies to choose from, or the player has chosen.
    static bool Ask(const Ref<SaveFile>& saveFile);
};
