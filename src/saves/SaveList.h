#pragma once

#include "saves/SaveFolder.h"
#include "saves/SaveLoadMethod.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// The saves on this device. A listing also mends what it can: damaged files, and what was left half done when
// the program was stopped.
class SaveList {
public:
    // Lists what lies on the disk, the newest first. The active save's record follows the game, so its file
    // is always read.
    void Read(const SaveFolder& folder, const Ref<SaveFile>& active,
              const std::vector<std::string>& mismatchedVersions);
    // Names the files that were put aside.
    void TellDamaged();

    const std::vector<Ref<SaveFile>>& All() const { return saves; }
    void Add(const Ref<SaveFile>& saveFile) { saves.push_back(saveFile); }
    void Remove(const Ref<SaveFile>& saveFile) { std::erase(saves, saveFile); }
    // Beside the active save.
    bool HasCampaign(std::string_view campaignName) const;
    // The same one, or with a number behind it where another campaign has that.
    std::string FreeName(const std::string& campaignName) const;

    // Empty if there is no active save. Where there are more, the others become autosaves.
    Ref<SaveFile> ChooseActive();
    // Where the active save is gone: the newest of its campaign, as far as that is known, else of all.
    Ref<SaveFile> FindToContinue() const;

private:
    using KnownSaves = std::unordered_map<std::string, Ref<SaveFile>>; // of the last listing, by path

    void ReadFile(const SaveFolder& folder, const std::string& path, const KnownSaves& known);
    void PutAside(const std::string& path, const SaveFileCorrupted& failure);

    std::vector<Ref<SaveFile>> saves;
    std::vector<std::string> damagedFileNames; // found by the last listing
    // That of the damaged active save, if its name could still be read.
    std::optional<std::string> interruptedCampaign;
};
