#include "saves/JsonSaveLoad.h"

#include "saves/SaveJson.h"

std::string JsonSaveLoad::Encode(const SaveData& saveData) const {
    return SaveJson::Write(saveData, SaveJson::Layout::Indented);
}

SaveData JsonSaveLoad::Decode(std::string_view content) const {
    return SaveJson::Read(content);
}
