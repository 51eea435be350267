#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The subtitles of a compass; the first whose condition holds is shown.
struct CompassTitleProperties : PropertyBlock {
    static const FieldTable table;

    struct CompassTitleCondition {
        std::string condition; // empty: never
        std::string text;
    };

    std::string mainTitle;
    std::string titleVariable;
    std::vector<CompassTitleCondition> titleConditions;
};

// The words over a compass.
class CompassTitleData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CompassTitleProperties compassTitleProperties;
    AppBundleProperties appBundleProperties;
};
