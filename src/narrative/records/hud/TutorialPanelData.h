#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The pages of a tutorial, in order.
struct TutorialPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::vector<std::string> pages;
};

// A tutorial of several pages.
class TutorialPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    TutorialPanelProperties tutorialPanelProperties;
    AppBundleProperties appBundleProperties;
};
