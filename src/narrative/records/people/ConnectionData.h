#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// Name, picture and party of a person around the player.
struct ConnectionProperties : PropertyBlock {
    static const FieldTable table;

    std::string name;
    std::string title;
    std::string imagePath;
    std::string affiliationName;
    std::string affiliationImagePath;
};

// A person around the player.
class ConnectionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    ConnectionProperties connectionProperties;
};
