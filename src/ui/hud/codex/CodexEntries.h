#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class CodexEntryData;

// The articles of the current story pack, as the player reads them: one for each title.
class CodexEntries {
public:
    // The enabled variant of a title, or none.
    static Ref<CodexEntryData> FindEnabled(const std::string& title);
    // The variant that has taken this one's place, or itself.
    static Ref<CodexEntryData> FindCurrent(const Ref<CodexEntryData>& entry);

    struct Headword {
        Ref<CodexEntryData> entry;
        int page; // in the order of the alphabet, whatever can be read already
    };
    static std::vector<Headword> ReadContents();
};
