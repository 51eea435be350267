#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The pages of a panel, what it counts while the player chooses, and what follows it.
struct PagedDecisionPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string panelCounterText;
    std::string panelCounterVariable; // empty: no counter
    std::string panelBarText;
    std::string panelBarVariable; // empty: no bar
    int panelBarMin = 0;
    int panelBarMax = 0;
    bool preventFinishOnNoChange = false; // some page must leave its first option
    std::string conversationOnFinish;
    std::string pagedDecisionPanelOnFinish;
    std::vector<std::string> pages;
};

// A panel of several pages, each with choices of its own.
class PagedDecisionPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    PagedDecisionPanelProperties pagedDecisionPanelProperties;
    AppBundleProperties appBundleProperties;
};
