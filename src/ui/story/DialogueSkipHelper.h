#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Remembers on this device which lines of dialogue its player has read, in whatever campaign, so that the
// option "Skip Text" can let them run on.
//
// A line is known by a number made from its id. The file is written in batches, never for a single line.
class DialogueSkipHelper {
public:
    // Reads the file, once a run.
    static void Initialize();

    // Remembers the line, and answers whether it had been read before.
    static bool ReadEntry(const std::string& entryId);
    static bool HasBeenRead(const std::string& entryId);
    static int GetReadEntryCount();

    static void SaveIfNeeded();
    static void ClearReadEntries();

    // What Initialize does; the lines known so far are forgotten.
    static void LoadReadEntries();
    // The files of players depend on it.
    static std::int32_t KeyOf(std::string_view entryId);

private:
    static void SaveReadEntries();
};
