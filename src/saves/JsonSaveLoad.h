#pragma once

#include "saves/SaveLoadMethod.h"

// Saves as text that a person can read.
class JsonSaveLoad : public SaveLoadMethod {
public:
    std::string_view GetFileExtension() const override { return ".json"; }

protected:
    std::string Encode(const SaveData& saveData) const override;
    SaveData Decode(std::string_view content) const override;
};
