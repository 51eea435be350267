#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The groups of a composition.
struct CompositionProperties : PropertyBlock {
    static const FieldTable table;

    struct CompositionGroupElement {
        std::string elementName;
        int elementValue = 0;
        std::string elementIcon;
    };
    struct CompositionGroup {
        std::string groupName;
        std::vector<CompositionGroupElement> groupElements;
    };

    std::string imagePath;
    std::vector<CompositionGroup> compositionGroups;
};

// How a body is made up: groups of elements with their numbers.
class CompositionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CompositionProperties compositionProperties;
};
