#include "platform/dialogue/DialogueDatabase.h"

#include "platform/scene/Texts.h"

#include <algorithm>
#include <cstdint>
#include <cstring>

const DialogueField* DialogueActor::FindField(std::string_view title) const {
    const auto found = std::find_if(fields.begin(), fields.end(),
                                    [&](const DialogueField& field) { return field.title == title; });
    return found == fields.end() ? nullptr : &*found;
}

int DialogueActor::NumberIn(std::string_view title) const {
    const DialogueField* const field = FindField(title);
    return field ? ParseNumber<int>(field->text).value_or(0) : 0;
}

const DialogueEntry* DialogueConversation::FindEntry(int id) const {
    // The story's reader numbers them in order.
    if (id >= 0 && static_cast<std::size_t>(id) < entries.size() && entries[id].id == id)
        return &entries[id];
    const auto found = std::find_if(entries.begin(), entries.end(),
                                    [&](const DialogueEntry& entry) { return entry.id == id; });
    return found == entries.end() ? nullptr : &*found;
}

// Marks outlive versions of the game, so this must stay as it is.
static std::uint64_t Hash(std::string_view text, std::uint64_t hash) {
    const auto mix = [&hash](std::uint64_t chunk) {
        hash = (hash ^ chunk) * 0x9E3779B97F4A7C15;
        hash ^= hash >> 32;
    };
    hash += text.size();
    std::uint64_t chunk = 0;
    for (; text.size() >= sizeof(chunk); text.remove_prefix(sizeof(chunk))) {
        std::memcpy(&chunk, text.data(), sizeof(chunk));
        mix(chunk);
    }
    chunk = 0;
    for (const char character : text)
        chunk = chunk << 8 | static_cast<unsigned char>(character);
    mix(chunk);
    return hash;
}

std::string DialogueConversation::MarkOf(const DialogueEntry& entry) const {
    if (!entry.mark.empty() || entry.speaker.empty())
        return std::string(entry.mark);
    std::uint64_t hash = Hash(entry.text, Hash(entry.speaker, Hash(title, 0)));
    std::string mark = "0x0000000000000000";
    for (std::size_t digit = mark.size() - 1; digit > 1; --digit, hash >>= 4)
        mark[digit] = "0123456789ABCDEF"[hash & 15];
    return mark;
}

std::string_view DialogueDatabase::Keep(std::string_view text) {
    char* const kept = Allocate(text.size(), 1);
    std::copy(text.begin(), text.end(), kept);
    return {kept, text.size()};
}

std::string_view DialogueDatabase::Keep(std::string_view text, std::string_view written) {
    const std::string_view kept = Keep(text);
    copies.push_back({kept.data(), written});
    return kept;
}

std::string_view DialogueDatabase::Join(std::initializer_list<std::string_view> parts,
                                        std::string_view written) {
    std::size_t size = 0;
    for (const std::string_view part : parts)
        size += part.size();
    char* const joined = Allocate(size, 1);
    char* end = joined;
    for (const std::string_view part : parts)
        end = std::copy(part.begin(), part.end(), end);
    copies.push_back({joined, written});
    return {joined, size};
}

char* DialogueDatabase::Allocate(std::size_t size, std::size_t alignment) {
    // Each file of a story has blocks of its own, and most say little.
    const std::size_t blockSize = std::size_t{4096} << std::min<std::size_t>(blocks.size(), 4);
    void* allocated = free;
    if (!std::align(alignment, size, allocated, freeSize)) {
        freeSize = std::max(blockSize, size);
        blocks.push_back(std::make_unique_for_overwrite<char[]>(freeSize));
        allocated = blocks.back().get();
    }
    free = static_cast<char*>(allocated) + size;
    freeSize -= size;
    return static_cast<char*>(allocated);
}

char* DialogueDatabase::Reserve(std::string path, std::size_t size) {
    files.push_back({std::move(path), std::make_unique_for_overwrite<char[]>(size + 1), size});
    files.back().text[size] = 0;
    return files.back().text.get();
}
