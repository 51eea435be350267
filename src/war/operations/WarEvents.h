#pragma once

#include "platform/scene/Ref.h"

#include <string>

class WarTile;

// Lets the story speak in the middle of the war: its decisions and conversations open, and the war waits.
class WarEvents {
public:
    // Those that are due at this turn of the phase.
    static void EvaluateWarFlowEvents();
    // There is such a decision or conversation, and its condition holds.
    static bool IsStoryFragmentEnabled(const std::string& storyFragmentNameInDatabase);
    // A one-time event whose fragment is done only shows its tile.
    static void Open(const std::string& storyFragmentNameInDatabase, bool isOneTimeEvent,
                     const Ref<WarTile>& tile = nullptr);
    // What the operation has told is told again.
    static void Forget();
};
