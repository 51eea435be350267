#pragma once

#include <string>

class SaveFile;

// Where the player stopped after the last save: in a prologue, or before a letter that was still open.
//
// The keys of a save are fixed, so the settings of this device tell it. They belong to the campaign being
// played; when another one is, they are put aside, and come back with the save that they followed.
class Bookmark {
public:
    // The record of the letter that is open, or empty.
    static std::string Tutorial();
    static void SetTutorial(const std::string& nameInDatabase);

    // Which save the campaign being played was last written as, or loaded from.
    static bool Follows(const SaveFile& saveFile);
    static void Follow(const SaveFile& saveFile);
    // The campaign being played goes on from that save.
    static void GoTo(const SaveFile& saveFile);
    // The saves that were begun since the active save was last written, the latest first. A file may not be
    // there yet, and a full disk may have had no room for it.
    static std::string Begun();
    static void SetBegun(const std::string& fileNames);
    // That campaign is being played. Also right after the program was stopped on the way to another one.
    static void BelongTo(const std::string& campaignName);
    // A new one gets that name: nothing of a deleted one comes back.
    static void Begin(const std::string& campaignName);
    static void Rename(const std::string& campaignName, const std::string& newName);
};
