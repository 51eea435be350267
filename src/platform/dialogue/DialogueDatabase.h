#pragma once

#include <cstddef>
#include <initializer_list>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// One titled text of an actor or of a line, kept exactly as it was written.
struct DialogueField {
    std::string_view title;
    std::string_view text;
};

// An entity of the story: a name and titled texts. Two actors may share a name.
struct DialogueActor {
    std::string_view name;
    std::span<const DialogueField> fields;

    // None when the actor has no such field.
    const DialogueField* FindField(std::string_view title) const;
    int NumberIn(std::string_view title) const; // 0 without such a field
};

enum class DialogueVariableType { Text, Number, Boolean };

// A script variable, named by its set and its own name: "BaseGame.Democratic".
struct DialogueVariable {
    std::string_view name;
    DialogueVariableType type = DialogueVariableType::Text;
    std::string_view initialValue;
};

// One step of a conversation: a line, an instruction, a group of choices, or
// the start (id 0), which is never shown.
struct DialogueEntry {
    int id = 0;
    bool isGroup = false;       // stands for the entries it leads to
    std::string_view speaker;   // an actor's name
    std::string_view text;      // what is said: empty for an instruction
    std::string_view menuText;  // of a choice, where it isn't what is said
    std::string_view mark;      // see DialogueConversation::MarkOf
    std::string_view condition; // as written; empty holds
    std::string_view script;    // as written
    std::span<const int> links; // ids in the same conversation, the first valid one wins
};

struct DialogueConversation {
    std::string_view title;
    std::vector<DialogueEntry> entries; // the start entry first

    const DialogueEntry* FindEntry(int id) const;
    // The mark under which a line counts as read: its own, or one made of what it says, which stays
    // while the line does, wherever in the file it moves. Empty for what nobody says.
    std::string MarkOf(const DialogueEntry& entry) const;
};

// A file of the story. Texts are read where they stand in it, so a text's address tells its place; only marks
// such as &lt; move what follows them.
struct DialogueFile {
    std::string path;
    std::unique_ptr<char[]> text;
    std::size_t size = 0;
};

// A text that isn't kept as it was written, and what it came from.
struct DialogueCopy {
    const char* text;
    std::string_view written;
};

// Everything a story's files say, in file order. It is read once a run and
// never changes; what play changes lives in DialogueState.
//
// Texts and lists are views into buffers that the database owns, so a database
// can be moved but not copied.
class DialogueDatabase {
public:
    DialogueDatabase() = default;
    DialogueDatabase(DialogueDatabase&&) = default;
    DialogueDatabase& operator=(DialogueDatabase&&) = default;
    DialogueDatabase(const DialogueDatabase&) = delete;
    DialogueDatabase& operator=(const DialogueDatabase&) = delete;

    std::vector<DialogueActor> actors;
    std::vector<DialogueVariable> variables;
    std::vector<DialogueConversation> conversations;

    // Copies a text or a list into the database's memory and gives the view to use for it.
    std::string_view Keep(std::string_view text);
    std::string_view Keep(std::string_view text, std::string_view written);
    // Several texts as one.
    std::string_view Join(std::initializer_list<std::string_view> parts, std::string_view written);
    template <typename Item>
    std::span<const Item> Keep(std::span<const Item> items) {
        static_assert(std::is_trivially_destructible_v<Item>);
        auto* const kept = reinterpret_cast<Item*>(Allocate(items.size() * sizeof(Item), alignof(Item)));
        std::uninitialized_copy(items.begin(), items.end(), kept);
        return {kept, items.size()};
    }
    template <typename Item>
    std::span<const Item> Keep(const std::vector<Item>& items) {
        return Keep(std::span<const Item>(items));
    }
    // Memory for a whole file, which lives as long as the database. A 0 stands behind it.
    char* Reserve(std::string path, std::size_t size);

    // For whoever tells a writer where something stands.
    const std::vector<DialogueFile>& Files() const { return files; }
    const std::vector<DialogueCopy>& Copies() const { return copies; }

private:
    char* Allocate(std::size_t size, std::size_t alignment);

    std::vector<DialogueFile> files;
    std::vector<DialogueCopy> copies;
    std::vector<std::unique_ptr<char[]>> blocks;
    char* free = nullptr; // in the last block
    std::size_t freeSize = 0;
};
