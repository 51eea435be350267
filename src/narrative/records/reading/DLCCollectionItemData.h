#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// What the collection says of such a story pack.
struct DLCCollectionItemProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string imagePath;
};

// A story pack to be had separately, listed among the keepsakes.
class DLCCollectionItemData : public NarrativeRecord {
public:
    static const RecordKind kind;

    DLCCollectionItemProperties dlcCollectionItemProperties;
};
