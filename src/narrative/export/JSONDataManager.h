#pragma once

#include "narrative/export/ExportedRecords.h"

#include <string>

// Reads records back from the JSON files of an export. They belong to nobody: the game never plays with them.
class JSONDataManager {
public:
    // Fails with std::runtime_error, which names the file.
    static ExportedRecords LoadDataFromJSON(const std::string& folder);
};
