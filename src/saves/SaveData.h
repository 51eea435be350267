#pragma once

#include "saves/EntityUpdate.h"
#include "saves/SaveFileType.h"
#include "saves/WarSaveData.h"

#include <string>
#include <vector>

// What one save holds. Its fields are written to files in this order.
struct SaveData {
    SaveData() { TakePresentTime(); }
    void TakePresentTime();

    // Where the campaign goes on: after the end of a story with the choice of the next one.
    int SceneToPlay() const { return saveFileType == SaveFileType::FinalSave ? 0 : sceneBuildIndex; }
    // The active save of whoever plays on from here.
    SaveData ToPlay() const;
    // Its next save loses what only the newer version of the game knows.
    bool IsOfNewerVersion() const;

    // One entry a field, the last change last.
    void AddEntityUpdate(EntityUpdate update);

    SaveFileType saveFileType = SaveFileType::Active;
    std::string campaignName;
    std::string currentStoryPack; // its name in the database
    int turnNo = -1;              // -1 in the main menu
    std::string saveFileName;     // as the player sees it
    int sceneBuildIndex = 0;
    std::string lastModified; // local time, "dd-MM-yyyy_HH-mm-ss"
    std::string version;      // of the game that wrote it
    bool isVersionMismatched = false;
    bool isOrriskModeOn = true;
    std::string notes;
    WarSaveData warSaveData;
    std::string variables;
    std::vector<EntityUpdate> entityUpdates; // in the order of their last change
};
