#pragma once

#include "saves/SaveFile.h"

#include <string>
#include <vector>

struct CloudSaveSlot;

// The saves of this device, as their backups ask for them.
class DeviceSaves {
public:
    static Ref<SaveFile> Find(const std::string& fileName);
    static Ref<SaveFile> FindOwner(const CloudSaveSlot& slot);
    static std::vector<Ref<SaveFile>> AutosavesOf(const std::string& campaignName);
};
