#pragma once

#include "saves/SaveFile.h"

// Asks which copy of a save the player keeps, when the one in the cloud was changed on another device.
class SaveConflictPrompt {
public:
    // False if it wasn't, or has been answered.
    static bool Ask(const Ref<SaveFile>& saveFile);
};
