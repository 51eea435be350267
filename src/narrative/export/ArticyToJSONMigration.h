#pragma once

#include "narrative/export/ExportedRecords.h"

#include <string>

// Writes the story that the dialogue runtime holds as JSON files, for tools outside the game: one for each
// kind of record, one with the variables and one with the script functions.
class ArticyToJSONMigration {
public:
    explicit ArticyToJSONMigration(std::string folder) : folder(std::move(folder)) {}

    // Fails with std::runtime_error, which names the file.
    void Migrate();
    const ExportedRecords& Records() const { return records; }

private:
    void LoadDataFromDialogueRuntime();
    void SaveDataToJSON();
    void SaveVariablesToJSON();
    void SaveFunctionRegistryToJSON();

    std::string folder;
    ExportedRecords records;
};
