#pragma once

#include "saves/SaveLoadMethod.h"

// Saves that can't be changed by hand in passing: a mark, the length of the text in eight bytes, lowest
// first, and the text.
class BinarySaveLoad : public SaveLoadMethod {
public:
    std::string_view GetFileExtension() const override { return ".bin"; }

protected:
    std::string Encode(const SaveData& saveData) const override;
    SaveData Decode(std::string_view content) const override;
};
