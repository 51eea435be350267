#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The sections on the character, in order.
struct CharacterDetailsPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    std::string imagePath;
    std::vector<std::string> sections;
};

// What the player can read of their own character.
class CharacterDetailsPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CharacterDetailsPanelProperties characterDetailsPanelProperties;
    AppBundleProperties appBundleProperties;
};
