#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/Time.h"
#include "saves/SaveData.h"

#include <string>

class StoryPackData;

// What the menus say about a save.
class SaveWords {
public:
    // What is wrong with a name that the player has typed, or nothing.
    static std::string ProblemOfName(const std::string& text);
    // The names in a file may have any length, and drawing them would hold up the menu for seconds.
    static std::string Shown(const std::string& nameInFile);

    // "Before the cake - Jan 14, 2026, 9:05 PM"; one without a name is called after its place.
    static std::string GetSaveFileText(const SaveData& save);
    static std::string Date(const SaveData& save);
    static std::string Kind(const SaveData& save); // "Manual Save"
    // None while it is being chosen, or for one that this version doesn't have.
    static Ref<StoryPackData> StoryOf(const SaveData& save);
    // "Kastmoor", or nothing for a story that this version doesn't have.
    static std::string Place(const SaveData& save);
    // "Turn 2, December"
    static std::string HowFar(const SaveData& save);
    // "yesterday", "3 weeks ago"; nothing for a time still to come, as clocks are set back.
    static std::string HowLongAgo(LocalTime time, LocalTime now);
    static std::string HowLongAgo(const SaveData& save);
};
