#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// The column and the row of a character.
struct CompassCharacterProperties : PropertyBlock {
    static const FieldTable table;

    std::string character;
    int gridX = 0;
    int gridY = 0;
};

// The place of a character on a compass.
class CompassCharacterData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CompassCharacterProperties compassCharacterProperties;
    AppBundleProperties appBundleProperties;
};
