#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// How a newspaper looks, and when it can't be had.
struct NewsCategoryProperties : PropertyBlock {
    static const FieldTable table;

    std::string isNewspaperDisabledCondition;
    std::string buttonImagePath;
    std::string buttonSelectedImagePath;
    std::string newspaperLogoImagePath;
    std::string engravingImagePath; // printed where the latest article has none
};

// A newspaper.
class NewsCategoryData : public NarrativeRecord {
public:
    static const RecordKind kind;

    NewsCategoryProperties newsCategoryProperties;
    AppBundleProperties appBundleProperties;
};
