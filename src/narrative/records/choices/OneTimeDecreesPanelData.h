#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// How many decrees may be picked, and what follows.
struct OneTimeDecreesPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    int maxNumberOfEnactedDecrees = 0;
    std::string conversationOnFinish;
    std::string pagedDecisionPanelOnFinish;
};

// A panel from which the player picks a few decrees once.
class OneTimeDecreesPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    OneTimeDecreesPanelProperties oneTimeDecreesPanelProperties;
    AppBundleProperties appBundleProperties;
};
