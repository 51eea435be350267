#pragma once

#include "platform/dialogue/DialogueDatabase.h"

#include <span>
#include <string_view>
#include <vector>

// A tag of a story's file with what stands inside it, or a text between tags: that has no name.
struct StoryElement {
    std::string_view name;
    std::string_view text;
    std::span<const DialogueField> attributes;

    // The elements inside this one and those beside it, or none.
    const StoryElement* First() const { return toLast == 0 ? nullptr : this + 1; }
    const StoryElement* Last() const { return toLast == 0 ? nullptr : this + toLast; }
    const StoryElement* Next() const { return toNext == 0 ? nullptr : this + toNext; }
    const StoryElement* Previous() const { return toPrevious == 0 ? nullptr : this - toPrevious; }

    // Empty when there is no such attribute.
    std::string_view Attribute(std::string_view title) const;

    // How many elements further the others stand: those of a file are one list, in its order.
    int toLast = 0;
    int toNext = 0;
    int toPrevious = 0;
};

// Reads the XML of a story's file in place: names and texts are views into it,
// so their addresses tell where they stand.
//
// It takes what a story needs of XML and nothing else. Why a file can't be read
// is for MarkupMistake to say.
class StoryMarkup {
public:
    // The element that holds all others, or none when the tags don't fit into each other. It lasts until the
    // next file is read. The text ends with a 0 and must live on.
    const StoryElement* Read(char* text);

private:
    bool ReadText();
    bool ReadTag();
    bool ReadBeginning();
    bool ReadEnd();
    bool ReadAttribute();
    bool ReadCharacterData();
    bool ReadComment();
    std::string_view ReadName();
    char* Mend(char end);
    void SkipBlanks();
    bool Skip(const char* beginning, const char* end);
    void Add(std::string_view name, std::string_view text);

    char* at = nullptr;
    std::vector<StoryElement> elements; // the first one stands for the file
    std::vector<DialogueField> attributes;
    std::vector<int> open; // the elements around the place where reading is
};
