#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// What the selection shows of an archetype and what choosing it sets.
struct ArchetypeProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    std::string description;
    std::string variables; // an instruction
    int panelIndex = 0;    // among the places of the selection
};

// A past that the player can take over into a later story.
class ArchetypeData : public NarrativeRecord {
public:
    static const RecordKind kind;

    AppBundleProperties appBundleProperties;
    ArchetypeProperties archetypeProperties;
};
