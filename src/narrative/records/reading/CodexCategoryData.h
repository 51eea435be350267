#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

// The place of a category among the others.
struct CodexCategoryProperties : PropertyBlock {
    static const FieldTable table;

    int codexCategoryIndex = 0;
};

// A category of the codex.
class CodexCategoryData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CodexCategoryProperties codexCategoryProperties;
};
