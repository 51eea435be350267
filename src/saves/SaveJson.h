#pragma once

#include "saves/SaveData.h"

#include <string>
#include <string_view>

// The text of a save: every key written in the order of the record's fields, enumerations as numbers.
//
// Unknown keys are ignored and missing ones keep the value of a new record, so that saves of other versions
// stay readable. Only a kind, a campaign and variables that can be read make a record a save.
class SaveJson {
public:
    enum class Layout { Compact, Indented };

    // Text that is no valid UTF-8 is repaired: one bad byte would make the whole save unreadable.
    static std::string Write(const SaveData& saveData, Layout layout);
    // Fails with std::runtime_error where the text is no save.
    static SaveData Read(std::string_view text);
    // Of a text that is none, as far as it goes; empty where it doesn't say.
    static std::string FindCampaignName(std::string_view text);
};
