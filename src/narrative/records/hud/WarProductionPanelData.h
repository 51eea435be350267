#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// When the panel can be opened.
struct WarProductionPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string panelCondition;
    std::string title;
    std::string subtitle;
};

// The panel in which the player has units trained.
class WarProductionPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    WarProductionPanelProperties warProductionPanelProperties;
    AppBundleProperties appBundleProperties;
};
