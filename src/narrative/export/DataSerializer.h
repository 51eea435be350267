#pragma once

#include "narrative/export/RecordJson.h"

#include <string>

// Lists as JSON files: an object with the single member "items".
class DataSerializer {
public:
    // Replaces the file. Fails with std::runtime_error, which names it.
    static void SerializeToJson(const Json& items, const std::string& directory, const std::string& fileName);
    // No items, with a warning, where there is no such file. Fails with std::runtime_error on one that holds
    // something else.
    static Json DeserializeFromJson(const std::string& directory, const std::string& fileName);
};
