#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// A word and its explanation.
struct TooltipProperties : PropertyBlock {
    static const FieldTable table;

    std::string title; // as it stands in the texts
    std::string description;
};

// A word that texts explain wherever they mention it.
class TooltipData : public NarrativeRecord {
public:
    static const RecordKind kind;

    TooltipProperties tooltipProperties;
    AppBundleProperties appBundleProperties;
};
