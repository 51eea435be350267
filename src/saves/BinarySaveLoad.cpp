#include "saves/BinarySaveLoad.h"

#include "saves/SaveJson.h"

#include <cstdint>

namespace {

constexpr std::string_view mark = "VELMARCH";
constexpr std::size_t headerSize = mark.size() + 8;

} // namespace

std::string BinarySaveLoad::Encode(const SaveData& saveData) const {
    const std::string text = SaveJson::Write(saveData, SaveJson::Layout::Compact);
    std::string content(mark);
    for (int shift = 0; shift < 64; shift += 8)
        content += static_cast<char>(static_cast<std::uint64_t>(text.size()) >> shift);
    return content + text;
}

SaveData BinarySaveLoad::Decode(std::string_view content) const {
    if (!content.starts_with(mark) || content.size() < headerSize)
        throw std::runtime_error("expected a save, found something else");
    std::uint64_t length = 0;
    for (std::size_t i = 0; i < 8; ++i)
        length |= static_cast<std::uint64_t>(static_cast<unsigned char>(content[mark.size() + i])) << (8 * i);
    const std::string_view text = content.substr(headerSize);
    if (text.size() != length)
        throw std::runtime_error("expected " + std::to_string(length) + " bytes, found " +
                                 std::to_string(text.size()));
    return SaveJson::Read(text);
}
