#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/PanelTypes.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// Which part it is, and what there is to choose from.
struct CharacterCustomizationTypeProperties : PropertyBlock {
    static const FieldTable table;

    ::CharacterCustomizationType customizationType{};
    std::vector<std::string> customizationOptions;
};

// A part of the character's portrait that can be changed.
class CharacterCustomizationTypeData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CharacterCustomizationTypeProperties characterCustomizationTypeProperties;
};
