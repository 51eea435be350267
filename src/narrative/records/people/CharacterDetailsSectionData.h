#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The values that a section may show.
struct CharacterDetailsSectionProperties : PropertyBlock {
    static const FieldTable table;

    struct CharacterDetailsSectionValue {
        std::string condition; // empty: always
        std::string value;
    };

    std::string title;
    bool isAdditive = false; // shows all that hold, not only the first
    std::vector<CharacterDetailsSectionValue> sectionValues;
};

// One thing about the player's character, as it stands now.
class CharacterDetailsSectionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool HasValue() const;
    // What holds now. Of a section that collects, the last one comes first.
    std::string Value() const;

    CharacterDetailsSectionProperties characterDetailsSectionProperties;
    AppBundleProperties appBundleProperties;
};
