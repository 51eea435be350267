#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The variables that a graph follows, and when it can be opened.
struct GraphPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string panelCondition;
    std::string title;
    std::string subtitle;
    std::string historicalDataVariable;
    std::string mainVariable;
    std::string dangerThresholdVariable; // drawn as a line; may be empty
};

// A graph of how a statistic went.
//
// Its history is a text of numbers with commas in a variable of the script, so that saves carry it.
class GraphPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    std::vector<int> HistoricalData() const;
    // Adds the statistic's value, unless it is still the last one.
    void UpdateHistoricalData();

    GraphPanelProperties graphPanelProperties;
    AppBundleProperties appBundleProperties;
};
