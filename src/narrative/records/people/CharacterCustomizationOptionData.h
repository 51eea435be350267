#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// The picture of a choice and what it sets. It is always offered: nobody asks its condition.
struct CharacterCustomizationOptionProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string condition;
    std::string instruction;
    std::string imagePath;
};

// One choice for a part of the character's portrait.
class CharacterCustomizationOptionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CharacterCustomizationOptionProperties characterCustomizationOptionProperties;
};
