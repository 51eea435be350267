#include "ui/story/DialogueSkipHelper.h"

#include "core/settings/BuildConfiguration.h"
#include "platform/device/Device.h"
#include "platform/device/JsonReader.h"
#include "platform/device/KeptFile.h"
#include "platform/scene/Console.h"
#include "util/EncryptionHelper.h"

#include <stdexcept>
#include <unordered_set>
#include <vector>

namespace {

constexpr const char* dialogueDataFileName = "readentries.dat";
constexpr int autoSaveThreshold = 100;

std::unordered_set<std::int32_t> readEntryIdHashes;
KeptFile file;
bool isInitialized = false;
bool isDirty = false;
int newEntriesSinceLastSave = 0;

std::string FilePath() {
    return Device::DataFolder() + "/" + dialogueDataFileName;
}

void Scramble(std::string& content) {
    EncryptionHelper::XorWithKey(content, BuildConfiguration::Instance()->readLinesKeyPhrase);
}

std::unordered_set<std::int32_t> FromText(const std::string& content) {
    const auto json = JsonReader::Read(content);
    const auto list = json.is_object() ? json.find("entryHashes") : json.end();
    if (list == json.end() || !list->is_array())
        throw std::runtime_error("Failed to deserialize read entries data");
    const auto keys = list->get<std::vector<std::int32_t>>();
    return {keys.begin(), keys.end()};
}

// Ids are ASCII nearly always; the rest counts as UTF-16, as the files have it.
std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (std::size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i++]);
        int following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
        std::uint32_t character = following == 0 ? first : first & (0x3Fu >> following);
        for (; following > 0 && i < text.size(); --following)
            character = character << 6 | (static_cast<unsigned char>(text[i++]) & 0x3Fu);
        if (character >= 0x10000) {
            character -= 0x10000;
            units += static_cast<char16_t>(0xD800 + (character >> 10 & 0x3FF));
            character = 0xDC00 + (character & 0x3FF);
        }
        units += static_cast<char16_t>(character);
    }
    return units;
}

} // namespace

std::int32_t DialogueSkipHelper::KeyOf(std::string_view entryId) {
    std::uint32_t even = 5381;
    std::uint32_t odd = 5381;
    bool isOdd = false;
    for (const char16_t unit : ToUtf16(entryId)) {
        if (unit == 0)
            break;
        std::uint32_t& sum = isOdd ? odd : even;
        sum = sum * 33 ^ unit;
        isOdd = !isOdd;
    }
    return static_cast<std::int32_t>(even + odd * 1566083941u);
}

void DialogueSkipHelper::Initialize() {
    if (isInitialized)
        return;
    isInitialized = true;
    LoadReadEntries();
}

void DialogueSkipHelper::LoadReadEntries() {
    readEntryIdHashes.clear();
    isDirty = false;
    newEntriesSinceLastSave = 0;
    const std::string problem = file.Read(FilePath(), [](std::string content) {
        Scramble(content);
        readEntryIdHashes = FromText(content);
    });
    if (!problem.empty())
        Console::Error("Failed to load dialogue read data: " + problem);
}

bool DialogueSkipHelper::ReadEntry(const std::string& entryId) {
    Initialize();
    if (!readEntryIdHashes.insert(KeyOf(entryId)).second)
        return true;
    isDirty = true;
    if (++newEntriesSinceLastSave >= autoSaveThreshold)
        SaveReadEntries();
    return false;
}

bool DialogueSkipHelper::HasBeenRead(const std::string& entryId) {
    Initialize();
    return readEntryIdHashes.contains(KeyOf(entryId));
}

int DialogueSkipHelper::GetReadEntryCount() {
    return static_cast<int>(readEntryIdHashes.size());
}

void DialogueSkipHelper::ClearReadEntries() {
    readEntryIdHashes.clear();
    isDirty = true;
    SaveReadEntries();
}

void DialogueSkipHelper::SaveIfNeeded() {
    if (isDirty)
        SaveReadEntries();
}

// What can't be written now is tried again at the next occasion.
void DialogueSkipHelper::SaveReadEntries() {
    nlohmann::json json;
    json["entryHashes"] = readEntryIdHashes;
    std::string content = json.dump();
    Scramble(content);
    if (const FileResult result = file.Replace(FilePath(), content); !result) {
        Console::Error("Failed to save dialogue read data: " + result.text);
        return;
    }
    isDirty = false;
    newEntriesSinceLastSave = 0;
}
