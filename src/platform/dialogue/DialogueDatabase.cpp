#include "platform/dialogue/DialogueDatabase.h"

#include <algorithm>

static const DialogueField* FindField(const std::vector<DialogueField>& fields, std::string_view title) {
    const auto found = std::find_if(fields.begin(), fields.end(),
                                    [&](const DialogueField& field) { return field.title == title; });
    return found == fields.end() ? nullptr : &*found;
}

const DialogueField* DialogueActor::FindField(std::string_view title) const {
    return ::FindField(fields, title);
}

std::string_view DialogueEntry::GetText(std::string_view fieldTitle) const {
    const DialogueField* field = ::FindField(fields, fieldTitle);
    return field ? field->text : std::string_view();
}

const DialogueEntry* DialogueConversation::FindEntry(int id) const {
    // The story's reader numbers them in order.
    if (id >= 0 && static_cast<std::size_t>(id) < entries.size() && entries[id].id == id)
        return &entries[id];
    const auto found = std::find_if(entries.begin(), entries.end(),
                                    [&](const DialogueEntry& entry) { return entry.id == id; });
    return found == entries.end() ? nullptr : &*found;
}

std::string_view DialogueDatabase::Keep(std::string_view text) {
    constexpr std::size_t blockSize = 64 * 1024;
    if (text.size() > freeSize) {
        freeSize = std::max(blockSize, text.size());
        blocks.push_back(std::make_unique_for_overwrite<char[]>(freeSize));
        free = blocks.back().get();
    }
    char* const kept = free;
    std::copy(text.begin(), text.end(), kept);
    free += text.size();
    freeSize -= text.size();
    return {kept, text.size()};
}

char* DialogueDatabase::Reserve(std::size_t size) {
    files.push_back(std::make_unique_for_overwrite<char[]>(size));
    return files.back().get();
}
