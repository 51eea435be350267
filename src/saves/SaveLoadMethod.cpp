#include "saves/SaveLoadMethod.h"

#include "saves/SaveFileNotWritten.h"
#include "saves/SaveJson.h"

SaveData SaveLoadMethod::LoadDataFromFile(const std::string& path) const {
    std::string content;
    if (const FileResult result = Files::Read(path, content); !result)
        throw std::runtime_error("Could not open " + path + ": " + result.text);
    return LoadData(content);
}

SaveData SaveLoadMethod::LoadData(std::string_view content) const {
    if (content.empty())
        throw SaveFileCorrupted("Save file is empty");
    try {
        return Decode(content);
    } catch (const std::exception& error) {
        throw SaveFileCorrupted("Failed to deserialize save data: " + std::string(error.what()),
                                SaveJson::FindCampaignName(content));
    }
}

void SaveLoadMethod::SaveDataToFile(const std::string& path, const SaveData& saveData) const {
    if (path.empty())
        throw std::invalid_argument("Path cannot be null or empty");
    if (const FileResult result = Files::Replace(path, Encode(saveData)); !result)
        throw SaveFileNotWritten(result);
}
