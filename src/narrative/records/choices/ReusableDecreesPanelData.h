#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// When the panel can be opened, and what follows it.
struct ReusableDecreesPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string panelCondition;
    std::string title;
    std::string conversationOnFinish;
    std::string pagedDecisionPanelOnFinish;
};

// A panel of decrees that stays at hand during play.
class ReusableDecreesPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    ReusableDecreesPanelProperties reusableDecreesPanelProperties;
    AppBundleProperties appBundleProperties;
};
