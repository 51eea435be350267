#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// The words for each rating, and how the rating is worked out.
struct HUDTextStatProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string statIntVariable;                   // 0 is neutral
    std::string calculationConditionalInstruction; // run before the rating is read
    std::string veryGoodText;
    std::string goodText;
    std::string neutralText;
    std::string badText;
    std::string veryBadText;
};

// A statistic of the country that is a rating in words.
class HUDTextStatData : public NarrativeRecord {
public:
    static const RecordKind kind;

    HUDTextStatProperties hudTextStatProperties;
    AppBundleProperties appBundleProperties;
};
