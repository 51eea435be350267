#pragma once

#include "core/saves/SaveFile.h"
#include "platform/scene/Time.h"

// Asks which copy of a save the player keeps, when the one in the cloud was changed on another device.
class SaveConflictPrompt {
public:
    static void Ask(const Ref<SaveFile>& saveFile, LocalTime cloudUpdated);
};
