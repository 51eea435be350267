#pragma once

#include "platform/device/FileVersion.h"
#include "platform/scene/Ref.h"
#include "saves/SaveData.h"

#include <functional>
#include <string>
#include <vector>

// One save on the device: its record and where it lies.
class SaveFile : public Referable {
public:
    SaveFile(std::string path, std::string fileName, SaveData saveData);

    // Whoever reads the file, at any moment, finds the old record or the new one. A failure is logged and the
    // player is told.
    bool Save();
    // Bring only the player's notes to the disk, what was read or another name: the rest of the record may
    // tell of changes that the story's state there doesn't know of yet.
    void SaveNotes();
    void SaveReading(const std::vector<EntityUpdate>& updates);
    void SaveCampaignName(const std::string& campaignName);
    // From the disk and from the list of saves. Another one may take its place, also in the cloud.
    void Delete(const Ref<SaveFile>& successor = {});
    // To the list of saves, as one that was just made: it replaces the others of its group.
    void Add();
    // Writes the active save's record as a new save of that kind, which it then follows. None when that
    // couldn't be written: then nothing else has changed.
    Ref<SaveFile> CopyTo(SaveFileType saveFileType);
    // The rest, once the new save is on the disk: it is listed, and the active save becomes that of whoever
    // plays on from there. Where the program is stopped before the end, the next start does this.
    void Follow(const Ref<SaveFile>& copy);
    // Puts the record's state of the story into the dialogue runtime.
    void ApplyArticyData();

    std::string path;
    std::string fileName;
    SaveData saveData;
    FileVersion version; // of the file that the record was read from; none once it has been written

private:
    // Writes the record on the disk anew, unless the change answers that there is none.
    void ChangeStored(const std::function<bool(SaveData&)>& change) const;
};
