#pragma once

#include "saves/SaveData.h"

#include <optional>

// The state of the story to which the player can return. Only in memory.
class Checkpoint {
public:
    // As the story stands now.
    void Take(const SaveData& active);
    void Clear() { taken.reset(); }
    bool IsTaken() const { return taken && !taken->variables.empty(); }
    // The active save's record with that state. The player's notes stay as they are.
    SaveData Restore(SaveData active) const;

private:
    std::optional<SaveData> taken;
};
