/*
 * Stores a JSON list in a file under the member "items" and gets it back. Both directions build
 * the path the same way, so a directory and name used for writing also serve for reading. File and
 * parse errors leave as std::runtime_error with the path in front.
 */
#include "narrative/export/DataSerializer.h"

#include "platform/device/Files.h"
#include "platform/scene/Console.h"

#include <stdexcept>

static std::string PathOf(const std::string& directory, const std::string& fileName) {
    return directory + '/' + fileName + ".json";
}

void DataSerializer::SerializeToJson(const Json& items, const std::string& directory,
                                     const std::string& fileName) {
    const std::string path = PathOf(directory, fileName);
    const FileResult result = Files::Replace(path, Json{{"items", items}}.dump(2) + '\n');
    if (!result)
        throw std::runtime_error(path + " can't be written: " + result.text);
}

Json DataSerializer::DeserializeFromJson(const std::string& directory, const std::string& fileName) {
    const std::string path = PathOf(directory, fileName);
    std::string text;
    const FileResult result = Files::Read(path, text);
    // Tested before the general failure, because a missing file is an accepted case and any other
    // problem is not.
    if (result.problem == FileProblem::Missing) {
        Console::Warning("No file found at " + path);
        return Json::array();
    }
    if (!result)
        throw std::runtime_error(path + " can't be read: " + result.text);
    try {
        const Json root = Json::parse(text);
        const auto items = root.find("items");
        // The list is copied out, as the parsed root ends with this block.
        return items != root.end() && items->is_array() ? *items : Json::array();
    } catch (const Json::exception& error) {
        throw std::runtime_error(path + " holds no JSON: " + error.what());
    }
}
