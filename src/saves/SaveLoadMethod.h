#pragma once

#include "saves/SaveData.h"

#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

// A file was read but holds no save.
class SaveFileCorrupted : public std::runtime_error {
public:
    explicit SaveFileCorrupted(const std::string& text, std::string campaignName = "")
        : std::runtime_error(text), campaignName(std::move(campaignName)) {}

    const std::string campaignName; // as far as it can still be read
};

// The form in which saves are written to files.
//
// Both fail with exceptions. A file that can't even be opened says nothing about what it holds, so that is
// never a SaveFileCorrupted.
class SaveLoadMethod {
public:
    virtual ~SaveLoadMethod() = default;

    virtual std::string_view GetFileExtension() const = 0; // ".json"

    SaveData LoadDataFromFile(const std::string& path) const;
    // What such a file holds.
    SaveData LoadData(std::string_view content) const;
    void SaveDataToFile(const std::string& path, const SaveData& saveData) const;

protected:
    virtual std::string Encode(const SaveData& saveData) const = 0;
    virtual SaveData Decode(std::string_view content) const = 0;
};
