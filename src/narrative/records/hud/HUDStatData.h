#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// Where a statistic stands, what changes it each turn and how far it may go.
struct HUDStatProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string imagePath;
    std::string statVariable;
    std::string modifiersTotalVariable;
    bool isStatValueColored = false; // by its sign
    bool hasMinValue = false;
    int minValue = 0;
    bool hasMaxValue = false;
    int maxValue = 0;
    std::vector<std::string> modifiers;
};

// A statistic of the country that is a number.
class HUDStatData : public NarrativeRecord {
public:
    static const RecordKind kind;

    HUDStatProperties hudStatProperties;
    AppBundleProperties appBundleProperties;
};
