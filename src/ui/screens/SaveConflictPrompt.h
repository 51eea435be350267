#pragma once

#include "platform/scene/Time.h"
#include "saves/SaveFile.h"

// Asks which copy of a save the player keeps, when the one in the cloud was changed on another device.
class SaveConflictPrompt {
public:
    static void Ask(const Ref<SaveFile>& saveFile, LocalTime cloudUpdated);
};
