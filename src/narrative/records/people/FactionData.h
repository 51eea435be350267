#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// What the connections panel tells of a faction.
struct FactionProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string image;
    std::string factionColourHexCode;
};

// A group with its own will in the player's country.
class FactionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    FactionProperties factionProperties;
};
