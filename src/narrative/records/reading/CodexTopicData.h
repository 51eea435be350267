#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// The title of a topic.
struct CodexTopicProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
};

// A topic of the codex.
class CodexTopicData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CodexTopicProperties codexTopicProperties;
};
